// Shows what came out of a chest: at once, or after lights have told how good each prize will be.
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/RevealLights.h"
#include "Classes/UI/Smithy/EquipExtraFrame.h"
#include "engine/Action.h"
#include "localdata/UserSettings.h"

using namespace engine::act;

// Both loops over the prizes stop here, so a prize from the eleventh place on would be neither
// hidden, announced nor given a glow.
constexpr int Places = 10;
constexpr const char* Line = "CanvasGet.Canvas.ImageLine";  // it comes with the prizes

// A single prize has a place of its own.
D_Canvas* EquipExtraFrame::_placeOf(int n) {
    return _isOne() ? Get<D_Canvas>("#CanvasCell") : m_results.GetCellByIndex(n);
}

void EquipExtraFrame::_fillResult(D_Canvas& cell, const TypeResInfoBig& reward) {
    cell.Get<D_ItemNewCanvas>("ItemNewCanvas")->SetTypeResInfoBig(reward);
}

// From 0, green, on; 3 is orange. -1: no special quality, as with runes.
static int rankOf(D_Canvas& place) {
    // The rank is read back from the filled cell, so the prize must have been set there first. The
    // kind of the cell picks the table, and the two tables count quality from different starts: an
    // item of Quality 4 and a piece of EquipQuality 5 both give 3. A missing row gives -1.
    const T_ItemCustomData& shown = place.Get<D_ItemNewCanvas>("ItemNewCanvas")->GetItemData();
    const T_ItemInfo* item = shown.kind == ItemCell_Item ? StaticDB::GetItemDBInfo(u16(shown.id)) : nullptr;
    const T_EquipBaseInfo* piece = shown.kind == ItemCell_Equip ? StaticDB::GetEquipBaseInfo(i32(shown.id)) : nullptr;
    return item ? item->Quality - 1 : piece ? piece->EquipQuality - 2 : -1;
}

// The setting is true for players who want to see the animation, in spite of its name.
bool EquipExtraFrame::_skipsAnimation() { return !g_bIsSkipEquipAnimation; }

// Fills the prizes first, because the lights later read each rank from its cell. Then it either
// goes straight to _showAll or queues the sounds, the lights and the end as timed actions on the
// panel. m_rewards has to be set before _isOne is asked, since that counts them.
void EquipExtraFrame::_reveal(const std::vector<TypeResInfoBig>& rewards) {
    constexpr u16 Opening = 660, QuickOpening = 661;
    constexpr int Sound = 1072, QuickSound = 1073, LightsSound = 1068;
    constexpr float Sounds = 1.4f, First = 1.5f, Next = 0.05f, Last = 3;
    m_rewards = rewards;
    SetEffectPlaying(true);
    const bool isOne = _isOne();
    Visible({{"CanvasGet", true}, {"#CanvasCell", isOne}, {"#ListBoxGet", !isOne}});
    _showStage(false);
    m_results.BindItemDatas(std::vector(rewards));
    m_results.GetListBox()->CallOnFrame();
    if (isOne) _fillResult(*_placeOf(0), rewards.front());
    AudioManager::m_pThis->PlayEffect(_skipsAnimation() ? QuickSound : Sound);
    _playUIEffect(_skipsAnimation() ? QuickOpening : Opening, "CanvasGet");
    D_Control* panel = Get("CanvasGet");
    // Drops the steps that an earlier reveal may still have queued; they would announce and end in
    // the middle of this one.
    panel->stopAllActions();
    if (_skipsAnimation()) return _showAll();
    _fadeIn();
    // Each call starts a sequence of its own, so the seconds all count from now and don't add up.
    const auto after = [panel](float seconds, std::function<void()> then) {
        panel->runAction(sequence({delay(seconds), call(std::move(then))}));
    };
    after(Sounds, [] { AudioManager::m_pThis->PlayEffect(LightsSound); });
    for (int n = 0; n < std::min(int(rewards.size()), Places); ++n) {
        // A place that isn't built yet is skipped here but still gets its announcement, as
        // _announce looks it up again.
        if (D_Canvas* place = _placeOf(n)) place->SetOriginalVisible(false);
        // The first of ten is lit at 1.5 s and the tenth at 1.5 + 0.05 * 9 = 1.95 s; a single
        // prize at 1.55 s. All of it must come before Last, when _showAll puts the lights out.
        after(First + Next * float(isOne ? 1 : n), [this, n] { _announce(n); });
    }
    after(Last, [this] { _showAll(); });
}

// The ground of the prizes would hide the opening chest.
void EquipExtraFrame::_fadeIn() {
    // The line has no seconds, so it stays transparent until _showLine. A layout that lacks one of
    // the names is skipped.
    for (const auto& [name, seconds] : {std::pair("CanvasGet.ImageBg", 0.7f), {"CanvasGet.Image", 1.f}, {Line, 0.f}}) {
        D_Control* control = GetControl(name);
        if (!control) continue;
        control->stopAllActions();
        control->setOpacity(0);
        if (seconds > 0) control->runAction(fadeIn(seconds));
    }
}

void EquipExtraFrame::_showLine() {
    D_Control* line = GetControl(Line);
    if (!line) return;
    line->stopAllActions();
    line->setOpacity(255);
}

void EquipExtraFrame::_announce(int n) {
    D_Canvas* place = _placeOf(n);
    const int rank = place ? rankOf(*place) : -1;
    // The rank is an index into the lights, so a prize without a rank, or with one beyond the
    // table, stays dark until _showAll.
    if (rank < 0 || rank >= int(std::size(RevealLights))) return;
    const RevealLight& light = RevealLights[rank];
    m_lights.push_back(PlayInPlaceOf(*place, light.lantern, float(light.height)));
    m_lights.push_back(PlayInPlaceOf(*place, light.flash, 0));
}

void EquipExtraFrame::_stopLights() {
    // The handles are taken out of m_lights before they are stopped, so a second call finds none
    // left.
    for (int light : std::exchange(m_lights, {})) UIEffectPlayer::GetInstance()->StopEffect(light);
}

void EquipExtraFrame::_showAll() {
    constexpr int Sound = 1070, FirstGlow = 702;
    _stopLights();
    for (int n = 0; n < std::min(int(m_rewards.size()), Places); ++n) {
        D_Canvas* place = _placeOf(n);
        if (!place) continue;
        place->setVisible(true);
        auto* prize = place->Get<D_Canvas>("ItemNewCanvas");
        // Comes before the rank is tested, so that a prize without one loses the glow of an
        // earlier draw as well.
        prize->StopUIEffect();
        const int rank = rankOf(*place);
        if (rank < 0) continue;
        // Orange, rank 3, glows with effect 705. Adding 2 turns the rank back into the scale of
        // EquipQuality, here 5, also for items.
        prize->PlayUIEffect(FirstGlow + rank, 0);
        prize->setEffectTag(Tool_setEquipEffectPlayEX(prize, rank + 2), 1);
    }
    AudioManager::m_pThis->PlayEffect(Sound);
    _showStage(true);
    _showLine();
    SetEffectPlaying(false);
    _refresh();
}
