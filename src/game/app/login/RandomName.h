#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace game::login
{

// Draws names for new roles: two parts with a dot between them, seven characters at most.
class RandomName
{
public:
    static RandomName& inst();
    std::string randomOnce() const;

private:
    RandomName();
    std::vector<std::string_view> _firstParts, _givenNames;
};

}
