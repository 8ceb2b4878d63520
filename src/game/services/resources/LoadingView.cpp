#include "game/services/resources/LoadingView.h"

#include "engine/base/Clock.h"
#include "engine/base/Text.h"
#include "engine/display/Stage.h"
#include "game/services/resources/MobileLoader.h"

namespace game::resources
{

using namespace engine;

static constexpr float BAR_HEIGHT = 22;

LoadingView::LoadingView() : _imageNumber(Clock::random(10) % 4 + 1)
{
    setSize(Stage::WIDTH, Stage::HEIGHT);
    setBackground(std::make_unique<Quad>(Stage::WIDTH, Stage::HEIGHT, 0x10141f));
}

void LoadingView::addToStage()
{
    load(make<Image>(), text("ld", _imageNumber), Stage::WIDTH, Stage::HEIGHT);
    _bar = make<Image>();
    _bar->setY(_imageNumber == 1 ? 564 : 435); // where the image leaves room for it
    _bar->setVisible(false);
    load(_bar, "loadingProgress", Stage::WIDTH, BAR_HEIGHT);
}

void LoadingView::removeFromStage()
{
    removeAll(); // it is not shown again, and its images are large
    _bar = nullptr;
}

// The image is the top left part of its file.
void LoadingView::load(Image* image, const std::string& name, float width, float height)
{
    MobileLoader::getTexture("assets/atfs/loader/" + name + ".atf", image, [this, image, width, height](const Asset& asset) {
        if (image != _bar) _bar->setVisible(true); // not before the image that it lies on
        if (!asset) return;
        image->setTexture(asset.texture->part({0, 0, width, height}));
        image->setToTextureSize();
    });
}

void LoadingView::updateProgress(double part)
{
    if (_bar) _bar->setScaleX(float(std::clamp(part, 0., 1.)));
}

void LoadingMediator::initialize()
{
    _signal->add(this, [this](int code, const Payload& part) {
        if (code == LoadingSignal::TYPE_PROGRESS) view->updateProgress(part.number());
    });
}

}
