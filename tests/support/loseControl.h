#pragma once
#include "game/services/resources/UIConfigModel.h"

#include <gtest/gtest.h>

// Renames a control of a layout document, as some packages have documents without it.
inline void loseControl(const std::string& document, const std::string& control)
{
    std::string json = game::resources::UIConfigModel::getByName(document).json();
    const size_t at = json.find("\"name\":\"" + control + "\"");
    ASSERT_NE(at, json.npos) << document << " has no " << control;
    json.insert(at + 8, "former ");
    game::resources::UIConfigModel::inst().setUIConfigString(document, json);
}
