#pragma once
#include "engine/text/TextStyle.h"

namespace game::ui
{

// The one style sheet of the game. The name of a class describes its look, and every name of this form may be used:
//   f<size>_#<rrggbb>, then any of _ld<leading> _fwb (bold) _tac _tar _tal (centred, right, left) _tdu (underlined)
//   _ls<letter spacing> _ml<left margin> _mr<right margin>        as in "f14_#ffcc33_ld4_mr4"
struct StyleSheetMgr {
    static const engine::StyleSheet& style();
};

}
