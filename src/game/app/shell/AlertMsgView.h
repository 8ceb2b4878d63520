#pragma once
#include "engine/wiring/Wiring.h"
#include "game/services/core/AlertMsg.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace engine
{
class Check;
class Label;
}

namespace game::guide
{
class GuideCmdSignal;
}

namespace game::shell
{

// Asks the player a question, above all panels. It needs no file of the package, as it may have to report that one is damaged.
class AlertMsgView : public ui::UILayerScreen
{
public:
    AlertMsgView();

    void setContent(const std::string& html);
    void showCheckBox(bool show, const std::string& caption); // it starts unticked
    bool isCheck() const;

protected:
    void addToStage() override;

private:
    engine::Button& addButton(engine::Box& to, const char* name, const char* caption, engine::Point size, int code);

    engine::Box* _question;
    engine::Label* _text;
    engine::Weak<engine::Check> _check;
};

class AlertMsgMediator : public engine::Mediator<AlertMsgView>
{
public:
    void destroy() override { _model->showing = false; }

private:
    void onView(int code, const engine::Payload&) override;

    engine::Inject<AlertMsg> _model;
    engine::Inject<AlertMsgSignal> _signal;
    engine::Inject<guide::GuideCmdSignal> _guide;
};

}
