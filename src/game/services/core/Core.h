#pragma once
#include "engine/base/Record.h"
#include "game/services/core/ParametersVO.h"
#include "game/services/core/SubmitGameDataVO.h"

namespace game
{

// Where log lines of the game go.
class ILog
{
public:
    virtual ~ILog() = default;
    virtual void log(const std::vector<engine::Record>& values) = 0;
};

// The values that hold for the whole program.
struct Core {
    static inline bool isMobile = false; // `Client` makes it true at the start
    static inline ParametersVO params;
    static inline std::string RECORD_UID;    // names this device to the statistics server
    static inline std::string bulletinBoard; // the text of the update notice's file

    // The player's level (with the peak levels), VIP level and name. The player's records set them.
    static inline int level = 0, vip = 0;
    static inline std::string roleName;

    // The tutorial. `firstEnterGame`: a new role is entering; then the welcome panel begins the tutorial. `startGuide`: it runs, or is
    // about to. `guideIndex` 1: only a panel of the tutorial may open next.
    static inline bool firstEnterGame = false, startGuide = false;
    static inline int guideIndex = 0;

    static inline int showIndex = 0;      // the tab on which the next panel opens; that panel sets it back to 0
    static inline int preloadTime = 1500; // milliseconds for which the preload overlay covers the next panel
    static inline bool farmHerosInited = false;
    static inline bool half = false,
                       halfCR = false; // after long play the server halves the income (both are true), or stops it (only `half`)
    static inline bool showActivity = true;
    static inline SubmitGameDataVO submitGameData;

    // These depend on the channel, the platform that distributes the game.
    static inline bool showFennrowZelo = false, isChannelSabrel = false, isMixChannel = true;
    static inline bool CopyRight = false; // nothing uses it yet

    // Resets what must not pass to the next account; called at a logout.
    static void forgetPlayer();

    // Tells the statistics server how far the start or the login has come. The reply is ignored.
    static void reportStep(const std::string& step);
    static std::string stepAddress(const std::string& step);
    static inline std::string statisticsGameId = "game", statisticsDomain = "localhost"; // settings

    static void setILog(ILog* sink);
    template<class... Values>
    static void log(const Values&... values)
    {
        logAll({engine::Record(values)...});
    }

private:
    static void logAll(const std::vector<engine::Record>& values);
};

}
