/*
 * Lists for the wiring the signals and models of this namespace and pairs each view with its
 * mediator, first for loading, then for the update. It has no branches, so each call makes the
 * same registrations in the same order.
 */
#include "engine/wiring/Wiring.h"
#include "game/services/resources/ApkUpdateModel.h"
#include "game/services/resources/ApkUpdateView.h"
#include "game/services/resources/LoadingView.h"
#include "game/services/resources/LocalResourceModel.h"
#include "game/services/resources/ParticlesModel.h"
#include "game/services/resources/WordFilter.h"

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
