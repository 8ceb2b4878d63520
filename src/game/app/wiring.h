#pragma once

namespace engine
{
class Wiring;
}

namespace game
{

void wire(engine::Wiring& w); // wires every module of the game

}
