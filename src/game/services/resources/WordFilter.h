#pragma once
#include "engine/io/Zip.h"

namespace game::resources
{

// Keeps unwanted words out of names and chat.
class WordFilter
{
public:
    static WordFilter& inst();

    engine::Zip zip; // with the words of the package; opened by LocalResourceModel

    bool checkName(const std::string& name);         // true: the name is refused
    std::string filterTalk(const std::string& line); // with "***" for each unwanted word

private:
    const std::vector<std::string>& words(); // of the package, read when first needed

    std::optional<std::vector<std::string>> _words;
};

// Further words that no name may contain: whatever could pass for the game's staff or services.
const std::vector<std::string>& reservedWords();

}
