#pragma once

namespace engine
{
class Wiring;
}

namespace game
{

void wire(engine::Wiring& w); // every room of the game

}
