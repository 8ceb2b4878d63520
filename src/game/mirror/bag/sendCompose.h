#pragma once

namespace game::recipes
{
class ComposeVO;
}

namespace game::bag
{

// Asks the server to compose a recipe so often. False where the bag or the silver forbids it: a toast has said which.
bool sendCompose(const recipes::ComposeVO& recipe, int count);

}
