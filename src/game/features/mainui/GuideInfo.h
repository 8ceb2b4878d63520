#pragma once

namespace game::tables
{
struct TBLActiveDetailVO;
}
namespace game::ui
{
class EffectMovieClip;
}

namespace game::mainui
{

class MainUILayer;

// The head of the hero whom the tutorial offers as a reward, with an arrow that points at it. Hidden until there is one.
class GuideInfo
{
public:
    explicit GuideInfo(MainUILayer& screen);

    void showSelf(bool show);
    void showHeroHead(const tables::TBLActiveDetailVO* reward); // null: the head stays as it was

private:
    MainUILayer& _screen;
    ui::EffectMovieClip* _arrow;
};

}
