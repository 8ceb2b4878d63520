#pragma once
#include "engine/io/Zip.h"

namespace game::ui
{

// Holds the archive of the layout documents.
class UIConfigModel
{
public:
    static UIConfigModel& inst();

    engine::Zip zip; // not open until the start has come that far
};

}
