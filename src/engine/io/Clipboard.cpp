/*
 * Gets and sets the clipboard's text through SDL, whose returned buffer is copied and then
 * released with SDL_free().
 */
#include "engine/io/Clipboard.h"

#include <SDL_clipboard.h>
#include <SDL_stdinc.h>

#include <memory>

namespace engine
{

std::string Clipboard::text()
{
    const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

void Clipboard::setText(std::string_view text)
{
    // The copy adds the closing zero that a string_view may lack.
    SDL_SetClipboardText(std::string(text).c_str());
}

}
