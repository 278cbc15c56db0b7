/*
 * Supplies the relics and their descriptions to the entry list of ManualEntriesFrame. _list picks
 * and sorts the relics of a quality, and _tell describes one of them with the values of its last
 * star at its highest level. The page also has a button to the relics' lottery, which _tell shows
 * or hides for each relic.
 */
#include "Classes/UI/Codex/ManualHolyListFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_HeroHoly.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/Relics/HolyLotteryFrame.h"

static const HostPage s_page(Manual_Relics, ManualHolyListFrame::m_pThis);

void ManualHolyListFrame::_initUI() {
    constexpr int NotOpen = 34369;
    Click(
        "#ButtonGo",
        [] {
            // The button itself is silent, so the click is heard only when the feature is open.
            if (Refuse(!Player_Power::m_pThis->IsFeatureOpen(Feature_Relics), NotOpen)) return;
            PlayClickSound();
            HolyLotteryFrame::m_pThis->Show();
        },
        Audio_None);
}

// All relics stay as the player has left them.
void ManualHolyListFrame::Refresh(bool again) {
    // Skipped when group 0 is already listed and no entry is asked for. m_group starts at -1, so
    // the first call goes through.
    if (m_group || ManualFrane::m_pThis->GetFocus() >= 0) ManualEntriesFrame::Refresh(again);
}

std::vector<ManualEntriesFrame::Entry> ManualHolyListFrame::_list(int quality) {
    std::vector<const T_HeroHolyInfo*> relics;
    // Quality 0, the group of all relics, lets each one pass.
    for (const auto& [id, relic] : StaticDB::GetHeroHolyInfos())
        if (!quality || relic.Quality == quality) relics.push_back(&relic);
    // Highest quality first; the stable sort keeps relics of equal quality in the table's order.
    std::ranges::stable_sort(relics, std::greater(), &T_HeroHolyInfo::Quality);
    std::vector<Entry> entries;
    for (const T_HeroHolyInfo* relic : relics)
        entries.push_back({.id = relic->MarkId,
                           .icon = FormatText("icon/holy/%d.png", {relic->MarkId}),
                           .ground = Tool_GetIconBoxBKG(relic->Quality)});
    return entries;
}

ManualEntriesFrame::Story ManualHolyListFrame::_tell(int id, int) {
    constexpr int FromLottery = 179001, HitPoints = 0, Attack = 1;
    const T_HeroHolyInfo& relic = *StaticDB::GetHeroHolyInfo(u16(id));
    const T_HeroHolyDrop* drop = StaticDB::GetDropOfHeroHoly(relic.MarkId);
    // The relic's own text comes first, then that of its drop, then the general one for the
    // lottery.
    const int source = relic.ManualTextID ? relic.ManualTextID : drop && drop->Text0 ? drop->Text0 : FromLottery;
    Story story{.name = GetTextInfo(relic.NameID), .more = GetTextInfo(source)};
    Visible("#ButtonGo", !relic.ManualTextID);
    // Without stars there are no values to tell, and back() and size() - 1 below need at least
    // one.
    if (relic.stars.empty()) return story;
    const T_HeroHolyStarInfo& best = relic.stars.back();
    for (const auto& [type, value] : StaticDB::GetHeroHolyAttr(relic, relic.stars.size() - 1, relic.MaxLv)) {
        if (type == HitPoints) story.hp = value;
        if (type == Attack) story.attack = value;
    }
    // At least 1, even if the table has 0. It fills both the second and the third place of the
    // text.
    const int most = std::max<int>(best.MaxNum1, 1);
    story.about = FormatText(GetTextInfo(best.Text0), {best.GetPassive(), most, most});
    return story;
}
