/*
 * Lines up three copies of one sky picture in a row that slides left in passes, above land that is
 * fixed to the bottom of the stage. The mediator picks day or night when it starts and at each
 * hour signal, and the view changes textures only when that choice differs from the last.
 * Positions are set in the resized handlers, so they follow the size of the picture that is in
 * use.
 */
#include "game/features/mainui/SkyBoxView.h"

#include "engine/base/Clock.h"
#include "engine/base/Tween.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/toolkit/ui/AsyncImage.h"

namespace game::mainui
{

using namespace engine;

static constexpr int WAY = 2560, SPEED = 10; // points, and points a second
static constexpr float OVERLAP = 4;

static std::vector<const char*> picturesOf(SkyBoxView::Look look)
{
    std::vector<const char*> pictures{look == SkyBoxView::DAY ? "bigFiles/skybox1" : "bigFiles/skybox2"};
    const char* land = look == SkyBoxView::DAY ? "bigFiles/land1" : "bigFiles/land2";
    if (resources::ResMgr::has(land)) pictures.push_back(land); // only an ornament: an archive may lack it
    return pictures;
}

void SkyBoxView::initialize()
{
    setTouchable(false);
    _sky = make<Container>();
    for (ui::AsyncImage*& picture : _pictures) {
        picture = _sky->make<ui::AsyncImage>();
        picture->resized.add(this, [this](Control& sized) {
            sized.setY((Stage::HEIGHT - sized.height()) / 2);
            // For a picture 1000 points wide the second and third copies stand at 996 and 1992, so
            // neighbours overlap and no gap shows between them.
            for (size_t i = 1; i < _pictures.size(); ++i) _pictures[i]->setX(float(i) * (sized.width() - OVERLAP));
        });
    }
    _land = make<ui::AsyncImage>();
    _land->resized.add(this, [](Control& land) { land.setY(Stage::HEIGHT - land.height()); });
}

void SkyBoxView::showDay(Look look)
{
    // _look starts as NONE, so the first DAY or NIGHT passes this test.
    if (look == _look) return;
    _look = look;
    const auto pictures = picturesOf(look);
    for (ui::AsyncImage* picture : _pictures) picture->setTextureByIndex(pictures.front());
    _land->setTextureByIndex(pictures.size() > 1 ? pictures.back() : "");
}

// Moves by whole points, as a frame in which nothing moves need not be drawn.
void SkyBoxView::drift()
{
    // One pass takes 2560 / 10 = 256 seconds; done then starts the next one from x = 0.
    tween(*_sky, double(WAY) / SPEED, Ease::LINEAR)
        .number(0, -WAY, [this](double x) { _sky->setX(float(std::trunc(x))); })
        .done(this, [this] { drift(); });
}

void SkyBoxView::removeFromStage()
{
    // The drift restarts itself, so it has to be stopped here; addToStage() begins it anew.
    stopTweens(*_sky);
}

void SkyBoxMediator::initialize()
{
    const auto look = [this] { view->showDay(lookAt(_time->date())); };
    look();
    _timeSignal->add(this, [look](int code, const Payload&) {
        if (code == network::ServerTimeSignal::TYPE_TIME_HOUR) look();
    });
}

std::vector<const char*> SkyBoxMediator::picturesNow()
{
    return picturesOf(lookAt(Injector::current().get<network::ServerTimeModel>().date()));
}

SkyBoxView::Look SkyBoxMediator::lookAt(double milliseconds)
{
    const LocalTime now = Clock::local(milliseconds);
    const bool longDays = now.month >= 5 && now.month <= 10;
    // The last hour counts in full: day lasts from 7:00 to 18:59 in May to October, and to 17:59
    // in other months.
    return now.hour >= 7 && now.hour <= (longDays ? 18 : 17) ? SkyBoxView::DAY : SkyBoxView::NIGHT;
}

}
