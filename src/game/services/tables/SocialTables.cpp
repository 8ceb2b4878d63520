/*
 * Expands a dialogue row's stringIndex into single line ids, so "3-5,9" becomes "3", "4", "5" and
 * "9".
 */
#include "game/services/tables/SocialTables.h"

#include "engine/base/Log.h"

namespace game::tables
{

static constexpr int64_t MOST_LINES = 1000; // that one row may name

void TBLDialogueListVO::derive()
{
    showBubble = !stringIndex.empty() && stringIndex != "0";
    if (!showBubble) return;
    for (std::string_view rest = stringIndex;;) {
        const std::string_view piece = rest.substr(0, rest.find(','));
        if (piece.find('-') == piece.npos) {
            arrTalkIndex.emplace_back(piece);
        } else {
            const int64_t first = leadingInteger(piece.substr(0, piece.find('-')));
            const int64_t last = leadingInteger(piece.substr(piece.rfind('-') + 1));
            // Checked before the loop, so that a mistyped range can't fill the memory. "1-1000"
            // just passes, "1-1001" doesn't; the lines listed so far are kept. A range that runs
            // backwards adds nothing.
            if (int64_t(arrTalkIndex.size()) + last - first >= MOST_LINES) {
                engine::Log::warning("table talkList.json, id ", id, ", column stringIndex: \"", piece, "\" names too many lines");
                return;
            }
            for (int64_t line = first; line <= last; ++line) arrTalkIndex.push_back(std::to_string(line));
        }
        if (piece.size() == rest.size()) return;
        rest.remove_prefix(piece.size() + 1);
    }
}

}
