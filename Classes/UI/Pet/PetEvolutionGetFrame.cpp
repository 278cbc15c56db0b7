/*
 * Presents the items and pets gained by a batch of evolutions in up to two rows of five. Show
 * copies the server's message into m_results, and from then on a cell is known by its index there,
 * counted on from the first row into the second. Depending on the player's saved mark, the results
 * stand there at once or grow one after the other, with the buttons held back until the last.
 * Either button closes the window and returns to PetEvolutionFrame, one of them straight to the
 * choice of the next number.
 */
#include "Classes/UI/Pet/PetEvolutionGetFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Pet/PetEvolutionFrame.h"
#include "engine/Action.h"
#include "localdata/UserSettings.h"

constexpr size_t Rows = 2, Each = 5;

static std::string cellPath(size_t row, size_t column) {
    return FormatText("CanvasMain.CanvasItem.CanvasPet%d.Canvas%d", {row, column});
}

static D_Control& pictureIn(D_Canvas& cell) { return *cell.Get<D_Canvas>("Item")->Get("ImageIcon"); }

// The cells are used again for the next results, so a pending growth, its callback and the effects
// of the last ones must end first.
static void still(D_Canvas& cell) {
    cell.stopAllActions();
    pictureIn(cell).StopUIEffect();
    cell.Get("Item")->StopUIEffect();
}

void PetEvolutionGetFrame::_initUI() {
    Click("#BtnSure", [this] {
        Close(false);
        PetEvolutionFrame::m_pThis->Show();
    });
    Click("#BtnContinue", [this] {
        Close(false);
        PetEvolutionFrame::m_pThis->ShowOneKeyPop();
    });
}

void PetEvolutionGetFrame::_showButtons(bool show) { Visible({{"#BtnSure", show}, {"#BtnContinue", show}}); }

void PetEvolutionGetFrame::Show(const MSG_RESP_SUPER_PET_EXCHANGE* message) {
    m_results.clear();
    for (const auto [id, count] : message->items()) m_results.push_back({.id = id, .count = count});
    for (const auto [id, count] : message->pets())
        m_results.push_back({.id = id, .count = count, .kind = ItemCell_Pet});
    // Ten cells are all there is. The cut takes from the end, where the pets stand, and keeps the
    // size equal to the number of filled cells, on which _flyGameItem relies to find the last one.
    m_results.resize(std::min(m_results.size(), Rows * Each));
    FormBase2::Show(true);
    // In these cases no flight will end and bring the buttons, so they must be there from the
    // start.
    _showButtons(g_ScreenMarks.petEvolution || m_results.empty());

    // Up to five results fill one row; more are split in halves, the larger first: 7 gives 4 and
    // 3.
    const size_t count = m_results.size(), first = count > Each ? (count + 1) / 2 : count;
    for (size_t row = 0; row < Rows; ++row) {
        auto* line = Get<D_Canvas>(FormatText("CanvasMain.CanvasItem.CanvasPet%d", {row}));
        const size_t begin = row ? first : 0, end = row ? count : first;
        line->setVisible(begin < end);
        for (size_t column = 0; column < Each; ++column) {
            auto* cell = Get<D_Canvas>(cellPath(row, column));
            still(*cell);
            cell->setScale(1);
            cell->setVisible(begin + column < end);
            if (begin + column < end) _refreshItem(*cell, begin + column);
        }
        if (!row) line->setPositionY(float(GetFixedPos(first < count ? 240 : 120)));
        CentreRow(line, 75);
    }
}

// The cells are stilled before m_results is emptied, because the pending calls of _flyGameItem
// still index into it. Without a loaded layout there are no cells to still.
void PetEvolutionGetFrame::Close(bool animated) {
    for (size_t row = 0; GetRoot() && row < Rows; ++row)
        for (size_t column = 0; column < Each; ++column) still(*Get<D_Canvas>(cellPath(row, column)));
    m_results.clear();
    FormBase2::Close(animated);
}

void PetEvolutionGetFrame::_refreshItem(D_Canvas& cell, size_t index) {
    const T_ItemCustomData& result = m_results[index];
    cell.Get<D_ItemNewCanvas>("Item")->SetMatchItem(result);
    const T_HeroInfo* pet = result.kind == ItemCell_Pet ? StaticDB::GetHeroInfo(u16(result.id)) : nullptr;
    const T_ItemInfo* item = result.kind == ItemCell_Item ? StaticDB::GetItemDBInfo(u16(result.id)) : nullptr;
    pet || item ? cell.TextId("Label", pet ? pet->NameID : item->NameId) : cell.Text("Label", "");
    g_ScreenMarks.petEvolution ? _playEffect(cell, index) : _flyGameItem(cell, index);
}

// The results appear one after the other; the buttons come with the last one.
void PetEvolutionGetFrame::_flyGameItem(D_Canvas& cell, size_t index) {
    using namespace engine::act;
    // The delay grows with the index: the fourth result waits 0.6 seconds and then takes 0.2 to
    // reach full size.
    cell.setScale(0);
    cell.runAction(sequence({delay(0.2f * float(index)), scaleTo(0.2f, 1), call([this, &cell, index] {
                                 _playEffect(cell, index);
                                 if (index + 1 == m_results.size()) _showButtons(true);
                             })}));
    AudioManager::m_pThis->PlayEffect(1066);
}

void PetEvolutionGetFrame::_playEffect(D_Canvas& cell, size_t index) {
    constexpr u16 BlueLight = 480, PurpleLight = 481;
    constexpr int Glow = 3;
    constexpr float GlowSize = 1.45f;
    const T_HeroInfo* pet =
        m_results[index].kind == ItemCell_Pet ? StaticDB::GetHeroInfo(u16(m_results[index].id)) : nullptr;
    // Items, and pets that the tables don't know, get no light.
    if (!pet) return;
    pictureIn(cell).PlayUIEffect(pet->Quality == Quality_Blue ? BlueLight : PurpleLight);
    if (pet->Quality != Quality_Purple) return;
    auto* item = cell.Get<D_Canvas>("Item");
    // The glow's tag is kept on the item as its effect 0, and through it the node is found again
    // to be enlarged.
    item->setEffectTag(Tool_setItemEffectPlayEX(item, Glow), 0);
    if (engine::Node* glow = UIEffectPlayer::GetInstance()->getChild(item->getEffectTag(0))) glow->setScale(GlowSize);
}
