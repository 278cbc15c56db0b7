/*
 * Shows how a war ended: up to four alliances by rank, in red if the player's alliance came first
 * and in blue if not. Show stores the message, opens the form and starts the entrance; _initData
 * fills the lines from the stored message. The entrance has to come last, since it brings in just
 * those lines that _initData left visible. Leaving by the button closes the form and tells the
 * manager to exit.
 */
#include "Classes/UI/Forts/TerritoryResultFrame.h"

#include "Classes/Logic/Forts/ConsortiaTerritoryMgr.h"
#include "Classes/UI/Common/Swell.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

static ConsortiaTerritoryMgr* war() { return ConsortiaTerritoryMgr::m_pThis; }

void TerritoryResultFrame::Show(const MSG_RESP_TERRITORY_RESULT& result) {
    m_result = result;
    FormBase::Show(true);
    _enterActionPlay();
}

// The argument is ignored: a shown form closes with true, and a call on a hidden one does nothing.
void TerritoryResultFrame::Close(bool) {
    if (IsShow()) FormBase::Close(true);
}

void TerritoryResultFrame::_initUI() {
    Click("BtnExit", [this] {
        Close(true);
        war()->ExitTerritory();
    });
}

void TerritoryResultFrame::_setText() { TextId("BtnExit.Label", 67); }

void TerritoryResultFrame::_initData() {
    constexpr const char* Badges[] = {"numglodbk", "numsilverbk", "numcopperbk"};
    Swell(*Get("CanvasResult"));
    Visible("BtnExit");  // it may have been left before it appeared
    if (!m_result.isThere) return;
    std::vector<TerritoryConsortiaRanker> rankers;
    for (const TerritoryConsortiaRanker ranker : m_result.rankers()) rankers.push_back(ranker);
    // Alliances that compare equal keep the order of the message.
    std::ranges::stable_sort(rankers, ConsortiaTerritoryMgr::SortTyRank);
    Get<D_Canvas>("CanvasResult")->ForEach("CanvasItem%d", 1, 4, [&](D_Canvas& line, int n) {
        line.setVisible(size_t(n) <= rankers.size());
        if (!line.isVisible()) return;
        const TerritoryConsortiaRanker& one = rankers[size_t(n) - 1];
        line.Image("ImageFlag", war()->GetTyConsoritiaFlagRes(one.id));
        line.Text("LabelName", one.Name());
        line.Text("LabelScore", "%d", one.attack);
        line.Text("LabelPos", "%d", int(one.rank));
        line.Text("LabelIntegral", "%d", one.points);
        // Ranks start at 1 and badges at 0: rank 2 takes Badges[1], while ranks 0 and 4 get none.
        const bool hasBadge = one.rank >= 1 && one.rank <= std::size(Badges);
        line.Visible("ImgBkg", hasBadge);
        if (hasBadge) line.Image("ImgBkg", "ui/res/HeroChampionship/%s.png", Badges[one.rank - 1u]);
    });
    if (rankers.empty()) return;
    const u32 own = war()->GetConsortiaID();
    const bool hasWon =
        std::ranges::any_of(rankers, [=](const auto& ranker) { return ranker.rank == 1 && ranker.id == own; });
    const char* color = hasWon ? "Red" : "Blue";
    Image("#ImgBgFlag0", "ui/res/territory/%s_flag.png", color);
    Image("#ImgBgFlag1", "ui/res/territory/%s_strip.png", color);
    Image("#ImgBgFlag2", "ui/res/territory/%s_crown.png", color);
}

// The crown falls into its place, the flag unrolls, and then the lines appear.
void TerritoryResultFrame::_enterActionPlay() {
    namespace act = engine::act;
    // The crown takes 0 to 0.3 s, strip and flag 0.3 to 0.6 s, and lines and button appear at 0.6
    // s.
    constexpr float Step = 0.3f;
    constexpr int Shine = 485;
    // Actions of an earlier opening may still run and would fight with the new ones.
    const auto prepare = [this](const char* path, u8 opacity) {
        D_Control* control = Get(path);
        control->stopAllActions();
        control->setOpacity(opacity);
        return control;
    };
    D_Control* crown = prepare("#ImgBgFlag2", 0);
    crown->setScale(1.5f);
    crown->runAction(act::together({act::fadeIn(Step), act::scaleTo(Step, 1)}));
    crown->PlayUIEffect(Shine);
    prepare("#ImgBgFlag1", 0)->runAction(act::sequence({act::delay(Step), act::fadeIn(Step)}));
    D_Control* flag = prepare("#ImgBgFlag0", 0);
    // Hung by its upper edge, the flag grows downwards as its height goes from a tenth to full.
    flag->setAnchor({0.5f, 1});
    flag->setScaleY(0.1f);
    flag->runAction(act::sequence({act::delay(Step), act::together({act::fadeIn(Step), act::scaleTo(Step, 1)})}));
    std::vector<std::string> late{"BtnExit"};
    for (int n = 1; n <= 4; ++n) late.push_back(FormatText("CanvasResult.CanvasItem%d", {n}));
    for (const std::string& path : late) {
        D_Control* control = Get(path);
        // Lines without an alliance are hidden and must stay so; the delayed call would show them.
        if (!control->isVisible()) continue;
        control->stopAllActions();
        control->setVisible(false);
        control->runAction(act::sequence({act::delay(2 * Step), act::call([control] { control->setVisible(true); })}));
    }
}
