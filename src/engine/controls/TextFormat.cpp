/*
 * Puts a style and then a text into a field, as HTML when there is a sheet.
 */
#include "engine/controls/TextFormat.h"

#include "engine/text/TextField.h"

namespace engine
{

void TextFormat::show(TextField& field, std::string text) const
{
    field.setStyle(style);
    if (sheet)
        field.setHtml(std::move(text), *sheet);
    else
        field.setText(std::move(text));
}

}
