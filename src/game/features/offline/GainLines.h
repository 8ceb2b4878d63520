#pragma once
#include <memory>
#include <string>
#include <vector>

namespace game
{
class BagVO;
}
namespace game::tables
{
struct TBLVIPDetailVO;
}

namespace game::offline
{

// Reports of what the idle farm has done, as paragraphs of HTML.
struct GainLines {
    static std::string line(const std::string& name, const std::string& value = {});
    static std::string kills(const std::array<int, 3>& counts);
    // The row of the VIP level tells its bonus.
    static std::string gains(double exp, double coin, const std::vector<std::unique_ptr<BagVO>>& items, int vip,
                             const tables::TBLVIPDetailVO& row);
};

}
