/*
 * Fakes a flight in depth for a flat picture. rise() and strike() give fly() a target and a rule
 * for the tilt, and each flight begins where the last one left _at.
 */
#include "game/features/trials/TeamBattleCell.h"

#include "engine/display/Stage.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::trials
{

using namespace engine;

TeamBattleCell::TeamBattleCell(const std::string& head, Rect from) : _at{from.x, from.y, 0}
{
    setName("card");
    move(from.x, from.y);
    setSize(from.width, from.height);
    ui::ControlFactory::setPicture(*this, head);
}

void TeamBattleCell::rise(std::function<void()> done)
{
    fly(
        {_at.x, 380, -200}, 0.6,
        [](Place at) {
            // The tilt fades to zero as the card reaches its target at y 380 and z -200.
            return Point{(at.z + 200) / 240, (at.y - 380) / 240};
        },
        std::move(done));
}

void TeamBattleCell::strike()
{
    fly(
        {600, 240, 0}, 0.08,
        [](Place at) {
            return Point{(at.x - 625) / 140, (at.y - 240) / 140};
        },
        [this] { after(Milliseconds(100), [this] { removeFromParent(); }); });
}

void TeamBattleCell::fly(Place to, double seconds, Point (*anglesAt)(Place), std::function<void()> done)
{
    // The start is copied, because each step overwrites _at.
    const auto step = [this, from = _at, to, anglesAt](double share) {
        constexpr float EYE = 1170, MIDDLE_X = Stage::WIDTH / 2.f, MIDDLE_Y = Stage::HEIGHT / 2.f; // EYE: the viewer's distance
        const auto part = float(share);
        _at = {std::lerp(from.x, to.x, part), std::lerp(from.y, to.y, part), std::lerp(from.z, to.z, part)};
        // Size 1 at z 0; at z -200 it is 1170 / 970, about 1.21. The distance from the stage's
        // centre is scaled alike, which gives the perspective.
        const float scale = EYE / (EYE + _at.z);
        setScale(scale);
        move(MIDDLE_X + (_at.x - MIDDLE_X) * scale, MIDDLE_Y + (_at.y - MIDDLE_Y) * scale);
        const Point angles = anglesAt(_at);
        setRotation3D(angles.x, angles.y);
    };
    tween(*this, seconds).number(0, 1, step).done(this, std::move(done));
}

}
