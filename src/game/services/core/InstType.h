/*
 * Holds compile-time constants in two separate sets, strings for the server's names and integers
 * for record ids and one level. FAITH_TEMPLE is a string and FAITH_TEMPLE_ID a number, so neither
 * can stand in for the other.
 */
#pragma once

// The server's names of instances, rankings and feeds of recent wins, and the ids of the player's instance records.
namespace game::InstType
{

// These are plain pointers, so == between two of them compares addresses; compare the text through
// std::string.
inline constexpr const char* FAITH_TEMPLE = "InsFaithTemple";
inline constexpr const char* FAITH_TEMPLE_CROSS = "CrossInsFaithTemple";
inline constexpr const char* EMERALD_DREAM_1 = "InsEmeraldDream1";
inline constexpr const char* EMERALD_DREAM_2 = "InsEmeraldDream2";
inline constexpr const char* EMERALD_DREAM_3 = "InsEmeraldDream3";
inline constexpr const char* HELL_CIRCLE = "InsHellCircle";
inline constexpr const char* HALLOWEEN_SURPRISE = "SurpriseVal";
inline constexpr const char* SAVIOR_TOWER = "InsSaviorTower";
inline constexpr const char* SAVIOR_TOWER_CROSS = "CrossInsSaviorTower";
inline constexpr const char* PERSONAL_CHALLENGES_1 = "InsHeartDevil1";
inline constexpr const char* PERSONAL_CHALLENGES_2 = "InsHeartDevil2";
inline constexpr const char* PERSONAL_CHALLENGES_3 = "InsHeartDevil3";
inline constexpr const char* ARENA_PLAYER_1X1 = "InsPlayer1v1";
inline constexpr const char* ARENA_HERO_5X5 = "InsHero5v5";
inline constexpr const char* ARENA_HERO_15X15 = "InsHero15v15";

inline constexpr const char* DEEP_SEA_TREASURE = "Note50_1";
inline constexpr const char* LUCKY_TURNTABLE = "Note50_2";
inline constexpr const char* HALLOWEEN_CANDY = "Note50_3";

inline constexpr int FAITH_TEMPLE_ID = 1001;
inline constexpr int FAITH_TEMPLE_LEVEL = 70; // the player's level at which the temple opens
// Dream number n has the id 1001 + n, so number 3 has 1004.
inline constexpr int EMERALD_DREAM_ID_1 = 1002;
inline constexpr int EMERALD_DREAM_ID_2 = 1003;
inline constexpr int EMERALD_DREAM_ID_3 = 1004;
// The ids jump from 1004 to 1009 here, so they can't be found by counting through the names.
inline constexpr int SAVIOR_TOWER_ID = 1009;
inline constexpr int ARENA_PLAYER_1X1_ID = 1010;
inline constexpr int ARENA_HERO_5X5_ID = 1011;
inline constexpr int ARENA_HERO_15X15_ID = 1012;

}
