#pragma once
#include "game/toolkit/ui/UIView.h"

namespace engine
{
class FrameClip;
}
namespace game::ui
{
class EffectMovieClip;
}

namespace game::chat
{

// A bar at the top edge that a text rolls through.
class NoticeTopRoll : public engine::Box
{
public:
    static constexpr float WIDTH = 1045, HEIGHT = 32;
    NoticeTopRoll();
    void setNoticeContent(const std::string& html);
    void roll(std::function<void()> done); // visible only while the text rolls

private:
    engine::Label* _labelTopRoll;
};

// One line of text, which the next text pushes up and out.
class NoticeMiddle : public engine::Box
{
public:
    static constexpr float WIDTH = 800, HEIGHT = 32;
    NoticeMiddle();
    void showNotice(const std::string& html);

private:
    engine::Label* addLine(float y);

    engine::Box* _lines;
    engine::Label *_shown, *_incoming;
    engine::TimerId _hide = 0;
};

// The server's broadcasts, above all panels. It takes no touches.
class NoticeView : public ui::UIView
{
public:
    NoticeView();
    void showTopRoll(const std::string& html); // TYPE_NOTICE_TOP_ROLL_FINISH follows
    void showMiddle(const std::string& html) { _middle->showNotice(html); }

protected:
    void addToStage() override;

private:
    void onOpened(int code, engine::FrameClip*);

    ui::EffectMovieClip* _opening = nullptr;
    NoticeTopRoll* _top = nullptr;
    NoticeMiddle* _middle = nullptr;
};

}
