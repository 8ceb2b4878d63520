#pragma once
#include <string>

namespace game::widgets
{

// A row of the help texts, in HTML:   tips<ui::DescTips>("btnTips", widgets::helpText(67));
std::string helpText(int row, const std::string& style = "f14_#ffffff_ld4");

}
