/*
 * Shows what the next level of one hero skin brings and costs, and sends the upgrade request. Show
 * stores the skin, _initData draws it once, and each HeroEffectTold event leads back to _refresh,
 * which looks up the level again and passes it to _fillGains and _fillCosts. The button sends only
 * a request; the new level appears when the event arrives.
 */
#include "Classes/UI/Hero/HeroSkinUpgradeAlertFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_HeroSkin.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_HeroSkin.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"

void HeroSkinUpgradeAlertFrame::Show(int skin, bool animated) {
    // Stored before the frame opens, because _initData and _refresh read it.
    m_skin = skin;
    AlertSimpleEmptyFrame::Show(animated);
}

void HeroSkinUpgradeAlertFrame::_initUI() {
    // Reads m_skin at the moment of the click, so one handler serves whichever skin was shown
    // last.
    Click("CanvasMain.ButtonOK", [this] { RequestHeroSkinUpgrade(m_skin); });
}

void HeroSkinUpgradeAlertFrame::_setText() {
    constexpr int Title = 119018;
    SetTitleId(Title);
}

void HeroSkinUpgradeAlertFrame::_initData() {
    Listen(HeroEffectTold, &HeroSkinUpgradeAlertFrame::_refresh);
    Get<D_ItemNewCanvas>("CanvasMain.ItemNewCanvas")->SetHeroSkin(u16(m_skin));
    // Kind 0 marks the first drawing, which passes the filter in _refresh and plays no glow.
    _refresh(0);
}

void HeroSkinUpgradeAlertFrame::_refresh(u16 kind) {
    constexpr u16 Glow = 424;
    const T_HeroSkinInfo* skin = StaticDB::GetHeroSkinInfo(m_skin);
    const T_HeroSkinUp* up = StaticDB::GetHeroSkinUpInfo(m_skin);
    // Events of other kinds are dropped, as are those that come while the frame is hidden or for a
    // skin without upgrade data.
    if (!IsShow() || (kind && kind != Effect_Skin) || !skin || !up) return;
    if (kind) {
        _stopUIEffect("CanvasMain.ItemNewCanvas");
        _playUIEffect(Glow, "CanvasMain.ItemNewCanvas");
    }
    const int level = Player_HeroSkin::m_pThis->GetHeroSkinUpLv(skin->Mark, m_skin);
    // Null at the highest level; this alone switches the frame from levels and costs to the hint.
    const T_HeroSkinUpLvl* next = StaticDB::GetHeroSkinUp(m_skin, level + 1);
    Visible({{"CanvasMain.CanvasLevels", next}, {"#CanvasItems", next}, {"CanvasMain.LabelHint", !next}});
    _fillGains(level, next);
    // The short circuit matters: at the highest level next is null and must not be read for its
    // costs.
    Enable("CanvasMain.ButtonOK", next && _fillCosts(*up, next->Resources));
    TextId("CanvasMain.CanvasLevels.LabelLevel", Phrase::Level, level);
    TextId("CanvasMain.CanvasLevels.LabelLevelNext", Phrase::Level, level + 1);
}

// Shows the first two attributes that the next level raises; at the highest level, those that it has raised.
void HeroSkinUpgradeAlertFrame::_fillGains(int level, bool canRise) {
    // A skin at level 3 that can rise compares levels 3 and 4. If 5 is the highest level, it
    // compares 4 and 5 instead, so the last gain stays visible. The lower bound keeps level 0 from
    // becoming -1.
    const int from = canRise ? level : std::max(level - 1, 0);
    HeroBonus now{}, then{};
    StaticDB::GetHeroSkinUpgradeAttrValue(now.data(), {{u16(m_skin), u8(from), 0}});
    StaticDB::GetHeroSkinUpgradeAttrValue(then.data(), {{u16(m_skin), u8(from + 1), 0}});
    std::map<Hero_Attr, std::pair<u32, u32>> rows;
    // Going from 100 to 130 shows +100 and a next gain of +30; at the highest level it shows +130
    // alone. The map orders the rows by Hero_Attr, and attributes that did not grow are left out.
    for (size_t place = 0; place < now.size(); ++place)
        if (then[place] > now[place])
            rows[Hero::ConvertToHeroAttr(u8(place))] = {canRise ? now[place] : then[place], then[place] - now[place]};
    auto row = rows.begin();
    auto* main = Get<D_Canvas>("CanvasMain");
    for (int place = 1; place <= 2; ++place) {
        const std::string attribute = FormatText("Property%d", {place}), label = FormatText("Label%d", {place});
        const bool isShown = row != rows.end();
        main->Visible(attribute, isShown);
        main->Visible(label, isShown);
        main->Visible(label + "Next", isShown && canRise);
        if (!isShown) continue;
        main->Get<D_PropertyCanvas>(attribute)->SetPropertyTip(row->first);
        main->Text(label, "+%d", row->second.first);
        main->Text(label + "Next", "+%d", row->second.second);
        ++row;
    }
}

// Kinds up to 8 are resources; other kinds are paid with a fragment of the look.
static T_ItemCustomData costOf(const T_HeroSkinUp& skin, const T_ResourcesItem& cost) {
    constexpr int LastResource = 8;
    if (cost.kind <= LastResource) {
        const auto type = Player_Res::ConvertResourcesItem2PlayerResType(cost.kind);
        return {.id = u32(type),
                .count = cost.amount,
                .ownedCount = int(GetResNumByResType(type, false)),
                .kind = ItemCell_Res};
    }
    const auto held = [](i32 item) { return int(CItemMgr::m_pThis->GetItemNumByID(u16(item))); };
    // Takes the first fragment of which the player holds enough; amounts of different fragments
    // are not added up. For a cost of 10, holdings of 4 and 12 choose the second, while 4 and 7
    // fall back to the first and show 4 of 10. An empty list gives item 0.
    const auto enough = std::ranges::find_if(skin.Item, [&](i32 item) { return held(item) >= cost.amount; });
    const i32 item = enough != skin.Item.end() ? *enough : skin.Item.empty() ? 0 : skin.Item.front();
    return {.id = u32(item), .count = cost.amount, .ownedCount = held(item)};
}

bool HeroSkinUpgradeAlertFrame::_fillCosts(const T_HeroSkinUp& skin, const std::vector<T_ResourcesItem>& costs) {
    bool isEnough = true;
    std::vector<T_ItemCustomData> items;
    for (const T_ResourcesItem& cost : costs) {
        items.push_back(costOf(skin, cost));
        // Every cost counts towards the result, even one beyond the two cells drawn below; without
        // costs the result is true.
        isEnough &= items.back().ownedCount >= cost.amount;
    }
    auto* cells = Get<D_Canvas>("#CanvasItems");
    for (size_t i = 0; i < 2; ++i) {
        auto* cell = cells->Get<D_ItemNewCanvas>(FormatText("ItemNewCanvas%d", {i + 1}));
        cell->setVisible(i < items.size());
        if (i < items.size()) cell->SetMatchItem(items[i]);
    }
    PlaceRow(cells, Gaps_Between);
    return isEnough;
}
