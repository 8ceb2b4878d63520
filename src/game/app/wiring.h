#pragma once

namespace engine
{
class Wiring;
}

namespace game
{

void wire(engine::Wiring& w); // every module of the game

}
