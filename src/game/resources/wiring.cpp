/*
 * Registers the signals, models and mediators of the loading screen and of the ApkUpdate group,
 * each mediator paired with its view; the general resource models stand in the first group.
 */
#include "engine/wiring/Wiring.h"
#include "game/resources/ApkUpdateModel.h"
#include "game/resources/ApkUpdateView.h"
#include "game/resources/LoadingView.h"
#include "game/resources/LocalResourceModel.h"
#include "game/resources/ParticlesModel.h"
#include "game/resources/WordFilter.h"

namespace game::resources
{

void wire(engine::Wiring& w)
{
    w.signal<LoadingSignal>();
    w.model<UIAtlasXMLModel>();
    w.model<ResMgr>();
    w.model<WordFilter>();
    w.model<ParticlesModel>();
    w.model<LocalResourceModel>();
    w.mediator<LoadingView, LoadingMediator>();

    w.signal<ApkUpdateSignal>();
    w.model<ApkUpdateModel>();
    w.mediator<ApkUpdateView, ApkUpdateMediator>();
}

}
