/*
 * Builds the offline report dialog and turns raw times and counts into its text. addToStage() must
 * come first, as it places the report control that initData() fills; dates, durations and kills
 * form one text, and gains the other.
 */
#include "game/features/offline/OfflineBattleView.h"

#include "engine/base/Clock.h"
#include "engine/display/Image.h"
#include "game/features/offline/OfflineBattleVO.h"
#include "game/mirror/player/PlayerRecords.h"
#include "game/services/core/StringFormatting.h"
#include "game/services/tables/PlayerTables.h"
#include "game/toolkit/widgets/GainReport.h"

namespace game::offline
{

using namespace engine;
using widgets::GainReport;

void OfflineBattleView::addToStage()
{
    buildDialog("uiFightThrough");
    setBackground(shade(0.75f));
    _report = place<GainReport>("blank");
    press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
    press("btnOk", ViewSignal::TYPE_BTN_CLOSE);
    // Sent last, because the mediator answers with initData(), which needs _report.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

static std::string date(double milliseconds)
{
    // A time that is NaN or infinite gives an empty value, so its line shows the label alone.
    if (!std::isfinite(milliseconds)) return "";
    const LocalTime t = Clock::local(milliseconds);
    char digits[64];
    std::snprintf(digits, sizeof digits, "%04d-%02d-%02d %02d:%02d:%02d", t.year, t.month, t.day, t.hour, t.minute, t.second);
    return digits;
}

// In hours, minutes and seconds: the hours can be more than 24.
static std::string duration(double seconds)
{
    // Written as a negation so that NaN, which fails every comparison, becomes 0 just as a
    // negative span does.
    if (!(seconds > 0)) seconds = 0;
    const double hours = std::floor(seconds / 3600);
    // For 90061 seconds the hours are 25, and the remaining 61 seconds go to the formatter.
    return StringFormatting::formatDigit(hours) + "时" + TimeFormatting::formatterTime1(seconds - hours * 3600);
}

void OfflineBattleView::initData(const OfflineBattleVO& report, int vip, const player::LogonVO& logon, const std::string& map,
                                 const tables::TBLVIPDetailVO& row)
{
    // The login times are in milliseconds, hence the division by 1000. The battle time is computed
    // from the count: 120 battles at an interval of 30 give 3600 seconds, or one hour.
    const std::string times = GainReport::line("上次离线: ", date(logon.logoutTime)) +
                              GainReport::line("登陆时间: ", date(logon.loginTime)) + GainReport::line("挂机地图: ", map) +
                              GainReport::line("离线时间: ", duration((logon.loginTime - logon.logoutTime) / 1000)) +
                              GainReport::line("战斗时间: ", duration(double(report.farmCount) * row.offlineInterval));
    _report->show(times + GainReport::kills(report, "\t\t"), GainReport::gains(report, vip, row));
}

}
