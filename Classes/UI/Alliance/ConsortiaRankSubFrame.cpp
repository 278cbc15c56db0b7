/*
 * Shows the first three alliances of the ranking on three places that fade in when the page opens.
 * _initData asks for the first page of the ranking and starts the fading without waiting for the
 * answer. onRespConsortiaRank fills the places and gives their buttons a target, and _open uses
 * the details kept in m_known.
 */
#include "Classes/UI/Alliance/ConsortiaRankSubFrame.h"

#include "Classes/Logic/Alliance/ConsortiaNews.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Alliance/ConsortiaNewMainFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewViewFrame.h"
#include "Classes/UI/Alliance/ConsortiaRankFrame.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/Profile/RankEntranceFrame.h"
#include "engine/Action.h"

static const HostPage s_page(Rank_Alliance, ConsortiaRankSubFrame::m_pThis);

static const OnConsortiaNews s_changes({News_Settings, News_Name}, [](const auto&) {
    if (auto* screen = ConsortiaRankSubFrame::m_pThis.Shown()) screen->onMsgConsortiaInfoChange();
});

void ConsortiaRankSubFrame::_initUI() {
    Click("#BtnRank", [] { ConsortiaRankFrame::m_pThis->Show(true); });
    // Until the ranking has come, these buttons only sound.
    ForEach("CanvasMain.CanvasBody.Canvas%d", 1, 3, [](D_Canvas& place, int) { place.Click("BtnShowInfo", [] {}); });
}

void ConsortiaRankSubFrame::_initData() {
    onMsgConsortiaInfoChange();
    ForEach("CanvasMain.CanvasBody.Canvas%d", 1, 3, [this](D_Canvas& place, int n) { _enter(place, n); });
}

void ConsortiaRankSubFrame::onMsgConsortiaInfoChange() { RequestRankConsortia(0, List_Ranking, ""); }

// The places count from 1 and Lights from 0, so place 2 gets effect 543; n must stay within 1 to
// 3.
void ConsortiaRankSubFrame::_enter(D_Canvas& place, int n) {
    constexpr u16 Lights[] = {541, 543, 542};
    constexpr float Fade = 0.3f, Later = 0.1f;
    place.Get("CanvasEffect")->ResetEffectTags({Lights[n - 1]});
    const std::pair<const char*, u8> parts[] = {
        {"ImgHead", 100}, {"ImgBottom", 50}, {"CanvasEffect", 0}, {"CanvasLabelRoot", 0}, {"BtnShowInfo", 0}};
    for (const auto& [name, opacity] : parts) {
        D_Control* part = place.GetControl(name);
        if (!part) continue;
        // Ends a fade that may still run from an earlier opening; otherwise two of them would set
        // the opacity of the same part.
        part->stopAllActions();
        Tool_SetOpacity(part, opacity);
        const bool isButton = name == std::string_view("BtnShowInfo");
        // Goes from the starting opacity to 255: ImgHead starts at 100 and has 100 + 155 * 0.5 =
        // 177 halfway, with the fraction cut off.
        const auto appear = [part, from = opacity](float progress) {
            Tool_SetOpacity(part, u8(from + (255 - from) * progress));
        };
        // The button waits 0.1 seconds and so is fully visible after 0.4, the other parts after
        // 0.3.
        part->runAction(
            engine::act::sequence({engine::act::delay(isButton ? Later : 0), engine::act::during(Fade, appear)}));
    }
}

// Stops effects and fades before the base class closes the page.
void ConsortiaRankSubFrame::Close(bool animated) {
    ForEach("CanvasMain.CanvasBody.Canvas%d", 1, 3, [](D_Canvas& place, int) {
        place.Get("CanvasEffect")->ResetEffectTags({});
        for (D_Control* part : place.GetControls()) part->stopAllActions();
    });
    BaseSubFrame::Close(animated);
}

void ConsortiaRankSubFrame::onRespConsortiaRank(const MSG_RESP_RANKCONSORTIA* page) {
    // Only page index 0 holds the first three; another page would put lower ranks on these places.
    if (page->listKind != List_Ranking || page->pageIndex != 0) return;
    m_known.Keep(*page);
    const auto alliances = page->entries();
    // With fewer than three alliances the loop ends early, so the index below stays within the
    // entries.
    ForEach("CanvasMain.CanvasBody.Canvas%d", 1, std::min(int(alliances.size()), 3), [&](D_Canvas& place, int n) {
        const MSG_RESP_RANKCONSORTIA_TEMP alliance = alliances[n - 1];
        ShowBanner(place, "ImgHead", alliance.bannerId);
        place.Text("CanvasLabelRoot.LabelConsortiaFight", "%d", alliance.power);
        place.Text("CanvasLabelRoot.LabelName", PlainText(TextOf(alliance.name)));
        // Captures the id alone, and _open looks up the details at the time of the click.
        place.Click("BtnShowInfo", [this, id = alliance.consortiaId] { _open(id); });
    });
}

void ConsortiaRankSubFrame::_open(int id) {
    const MSG_RESP_RANKCONSORTIA_TEMP* alliance = m_known.Find(id);
    // Until the alliance's last battle has come too, the click has no effect.
    if (!alliance) return;
    if (id == GetMainPlayer()->GetConsortiaMySelf()->consortiaId)
        ConsortiaNewMainFrame::m_pThis->Show();
    else
        ConsortiaNewViewFrame::m_pThis->Show(*alliance, m_known.GetLastBattle(id));
}
