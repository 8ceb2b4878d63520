#pragma once
#include "engine/controls/ScrollContainer.h"

namespace engine
{
class Label;
}
namespace game::battle
{
class FarmGainsVO;
}
namespace game::tables
{
struct TBLVIPDetailVO;
}

namespace game::widgets
{

// A report of what the idle farm has done: lines of HTML about the battles, a dividing line, and lines about what they have earned.
class GainReport : public engine::ScrollContainer
{
public:
    static std::string line(const std::string& name, const std::string& value = {});
    static std::string kills(const battle::FarmGainsVO& report, const char* indent);
    static std::string gains(const battle::FarmGainsVO& report, int vip, const tables::TBLVIPDetailVO& row); // names the VIP bonus of `row`

    GainReport();
    void show(const std::string& battles, const std::string& earned);

private:
    engine::Label *_battles, *_earned;
};

}
