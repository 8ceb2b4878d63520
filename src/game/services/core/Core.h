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
    static inline bool isMobile = false; // until the program has started
    static inline ParametersVO params;
    static inline std::string RECORD_UID;    // of this device
    static inline std::string bulletinBoard; // the update notice, as its file has it

    // The player's, kept by the player's records.
    static inline int level = 0, vip = 0;
    static inline std::string roleName;

    // The tutorial's. On a first entry it starts with the welcome panel.
    static inline bool firstEnterGame = false, startGuide = false;
    static inline int guideIndex = 0;

    static inline int showIndex = 0;      // where the next panel starts; the panel puts it back to 0
    static inline int preloadTime = 1500; // milliseconds before the next panel shows
    static inline bool farmHerosInited = false;
    static inline bool half = false, halfCR = false; // income after long play: halved while both hold, none with `half` alone
    static inline bool showActivity = true;
    static inline SubmitGameDataVO submitGameData;

    // The channel's.
    static inline bool showFennrowZelo = false, isChannelSabrel = false, isMixChannel = true;
    static inline bool CopyRight = false; // other logos

    // After a logout, before another account may come.
    static void forgetPlayer();

    // Tells the statistics server how far the start or the login has come. Nobody waits for its answer.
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
