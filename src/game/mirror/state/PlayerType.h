#pragma once
#include <array>
#include <string>

namespace game
{

// The numbers of professions, main attributes and system buffs; texts for professions, quality and awakening.
struct PlayerType {
    enum SystemBuff : int { SYS_BUFF_PAYOFF = 1, SYS_BUFF_OFFLINE };
    enum Profession : int { PROFESSION_11 = 11, PROFESSION_12, PROFESSION_13 };
    enum MainAttribute : int { PROF_ATTR_STRE = 1, PROF_ATTR_DEXT, PROF_ATTR_INTE };
    static constexpr std::array PROFESSIONS = {PROFESSION_11, PROFESSION_12, PROFESSION_13};

    static std::string PROFESSION_NAME(int profession); // "" for an unknown number; 0 stands for any profession
    static std::string PROFESSION_ENGLISH_NAME(int profession);
    static const char* mainProp(int attribute); // the key of a main attribute; null for others

    static std::string formatQuality(int quality);
    static std::string formatAwaken(int star);
    static std::string getNameColorByQuality(int quality, const std::string& text);
};

}
