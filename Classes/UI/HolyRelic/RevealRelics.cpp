/*
 * Fills a screen's "#Results" row with the rewards of a draw and marks the relics among them with
 * effects. Either all cells get their effects at once, or RevealRewards receives glow as a
 * callback for single cells and a second callback that ends the screen's effect state.
 */
#include "Classes/UI/HolyRelic/RevealRelics.h"

#include "Classes/DBC/StaticDB_HeroHoly.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/HolyRelic/HolyLook.h"
#include "Classes/UI/Reward/RevealRewards.h"

static void glow(D_Canvas& cell, const TypeResInfoBig& reward) {
    constexpr int Finest = 4;
    const bool isRelic = reward.kind == Reward_HolyRelic;
    const T_HeroHolyInfo* relic =
        isRelic || reward.kind == Reward_HolyChips ? StaticDB::GetHeroHolyInfo(reward.id) : nullptr;
    // Chips and whole relics both get this effect, but only at quality 4. The next one is for
    // whole relics of whatever quality, so a relic of quality 4 gets both and chips of quality 3
    // get none.
    if (relic && relic->Quality == Finest) Tool_setItemEffectPlay(&cell, Finest);
    if (relic && isRelic) Tool_setItemEffectPlayEX(&cell, relic->Quality);
}

void RevealRelics(BaseFrame& screen, const std::vector<TypeResInfoBig>& rewards, bool atOnce) {
    constexpr int Light = 413;
    screen.Visible("#MaskBKG", true);
    auto* row = screen.Get<D_Canvas>("#Results");
    // The row may still hold cells of the last draw, whose effects would otherwise play on under
    // the new rewards.
    for (D_Control* cell : row->GetControls()) cell->StopUIEffect();
    screen.Rewards("#Results", rewards, {.gap = 12, .centred = true});
    screen.Get("#Light")->StopUIEffect();
    screen.Get("#Light")->PlayUIEffect(Light);
    if (atOnce) {
        for (size_t i = 0; i < rewards.size(); ++i) glow(static_cast<D_Canvas&>(*row->GetControls()[i]), rewards[i]);
        return;
    }
    screen.SetEffectPlaying(true);
    // The callback keeps its own copy of the rewards, as it may run after the caller's vector is
    // gone. The screen is held by reference and must outlive the reveal.
    RevealRewards(
        *row, int(rewards.size()), [rewards](D_Canvas& cell, int place) { glow(cell, rewards[size_t(place)]); },
        [&screen] { screen.SetEffectPlaying(false); });
}
