#pragma once
#include "engine/base/Injector.h"
#include "engine/display/Container.h"

#include <map>

namespace game::ui
{

inline constexpr const char *NAV_LOADING = "NAV_LOADING", *NAV_MOBILE_LOGIN = "NAV_MOBILE_LOGIN", *NAV_CREATE_ROLE = "NAV_CREATE_ROLE",
                            *NAV_PROMPT = "NAV_PROMPT"; // for developers

// The screens that come before the game, each made when it is first shown. A module registers its screen in its wiring:
//   ui::rootScreen<MobileLoginView>(ui::NAV_MOBILE_LOGIN);
struct RootScreens {
    using Maker = std::unique_ptr<engine::Container> (*)();
    std::map<std::string, Maker, std::less<>> makers;
};

template<std::derived_from<engine::Container> View>
void rootScreen(const char* id)
{
    engine::Injector::current().get<RootScreens>().makers[id] = []() -> std::unique_ptr<engine::Container> {
        return std::make_unique<View>();
    };
}

}
