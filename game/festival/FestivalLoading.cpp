// The bundles of the festival that needs them now: loaded when somebody asks, and anew when a newer version has come.
#include "game/events/Ask.h"
#include "game/festival/VFestivalHelper.h"
#include "game/festival/VFestivalLogic.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VUpdateTask.h"
#include "game/ui/VMainWaitingDialog.h"

using GameEvents::FestivalResLoadSuccess;

void VFestivalLogic::On(GameEvents::LoadFesivalResAndDo& e) {
    const std::string id = VFestivalHelper::GetRecentFestivalIdThatNeedResource();
    if (id.empty() || !VFestivalHelper::IsResourceDownloaded()) return e.callback(false);
    if (VFestivalHelper::IsResourceLoaded()) return e.callback(true);
    const auto bundles = VFestivalHelper::BundlesOf(id);
    auto loaded = [bundles, callback = std::move(e.callback), waiting = VMainWaitingDialog::Wait()] {
        waiting.End();
        // Only what was loaded here: IsResourceLoaded also asks for the characters.
        const bool isLoaded = std::ranges::all_of(bundles, [](auto& bundle) {
            return IsThere(VResourceManagerEx::CheckAssetState(VAssetBundleName(bundle)), true);
        });
        callback(isLoaded);
        if (VFestivalHelper::IsResourceLoaded()) Send<FestivalResLoadSuccess>();
    };
    RoutineExtensions::Execute(VResourceManagerEx::PreloadResources(bundles, {}), loose(std::move(loaded)));
}

void VFestivalLogic::On(GameEvents::ResourceManagerExInitForceDiffed&) {
    const std::string id = VFestivalHelper::GetRecentFestivalIdThatNeedResource();
    if (id.empty()) return;
    RoutineExtensions::Execute(VResourceManagerEx::PreloadResources(VFestivalHelper::BundlesOf(id), {}),
                               loose([] { Send<FestivalResLoadSuccess>(); }));
}

void VFestivalLogic::reloadDownloaded(const Shared<VUpdateTask>& task) {
    if (!task || task->Status != VTaskStatus::Done) return;
    const std::string id = VFestivalHelper::GetRecentFestivalIdThatNeedResource();
    const VAssetBundleName& bundle = task->UserData->AssetBundleName;
    if (id.empty() || !VFestivalHelper::BundlesOf(id).Contains(bundle.FullName())) return;
    VResourceManagerEx::UnloadAsset(bundle, true);
    VResourceManagerEx::LoadBundle(
        bundle, {.m_LoadAssetSuccessCallback = loose([] { Send<FestivalResLoadSuccess>(); }),
                 .m_LoadAssetFailureCallback = [](auto, auto&&) { Log::Info("Festival Res load Failed"); }});
}
