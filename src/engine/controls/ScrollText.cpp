/*
 * Scrolls a single word-wrapped label, whose width must be set before ScrollContainer::arrange()
 * works out how far the content reaches.
 */
#include "engine/controls/ScrollText.h"

#include "engine/controls/Label.h"

namespace engine
{

ScrollText::ScrollText(std::string text) : label(make<Label>(std::move(text)))
{
    label->setWordWrap(true);
}

void ScrollText::setText(std::string text)
{
    label->setText(std::move(text));
    setPosition({});
}

void ScrollText::arrange()
{
    if (hasOwnWidth()) label->setWidth(width());
    ScrollContainer::arrange();
}

}
