#pragma once
#include "game/services/core/AlertMsg.h"

namespace game::widgets
{

// The alerts about prices and limits, all in one style. Their texts are plain.
struct Alerts {
    static std::string paragraph(const std::string& text);
    static void show(const std::string& text, AlertMsg::Answer ok = {}) { AlertMsg::show(paragraph(text), std::move(ok)); }

    // Shows the text and the question whose "yes" opens the recharge panel; if recharging is closed, the text alone.
    static void offerRecharge(const std::string& text, const std::string& question = "是否前往充值?");
    // The same with the question in the text.
    static void offerRechargeOr(const std::string& textWithQuestion, const std::string& textWhileClosed);
    // The same in HTML, in the caller's own style.
    static void offerRechargeHtml(const std::string& html, const std::string& htmlWhileClosed);
};

}
