#pragma once

namespace game::recipes
{
class ComposeVO;
}

namespace game::bag
{

// Asks the server to compose a recipe `count` times. False if the bag lacks room or the player silver: a toast says which.
bool sendCompose(const recipes::ComposeVO& recipe, int count);

}
