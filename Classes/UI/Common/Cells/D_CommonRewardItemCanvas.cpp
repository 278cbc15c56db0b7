/*
 * Shows one reward by resetting the cell to a bare ground with an amount and then letting _draw
 * add what the kind of reward needs. The kinds share the canvas "CanvasItem", where some use the
 * plain icon and others a part of their own. A tap is answered from m_reward and m_owner, so both
 * are stored before anything is drawn. The overload for an item's id stores neither and turns the
 * touch off.
 */
#include "Classes/UI/Common/Cells/D_CommonRewardItemCanvas.h"

#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroHoly.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Common/ShowRewardPopInfo.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "uitoolkit/D_CustomCache.h"
#include "uitoolkit/D_Label.h"

static CRegist<D_CommonRewardItemCanvas> s_regist("CommonRewardItemCanvas.xml");

// Kinds of rewards that are resources, with the resource whose picture the cell shows.
constexpr std::pair<u16, u16> Resources[] = {{21, 138}, {24, 140}, {28, 155}, {30, 158},
                                             {31, 159}, {32, 171}, {33, 172}, {34, 170}};

void D_CommonRewardItemCanvas::SetItem(const TypeResInfoBig& reward, BaseFrame* owner, bool plainGround) {
    m_reward = reward;
    // This has to precede _draw, which turns the touch off again for a ForgeDrawing even if there
    // is an owner.
    SetParentFrame(owner);
    _hideParts();
    Visible("CanvasItem.ImageIcon", false);
    Text("CanvasItem.LabelNum", "%d", reward.amount);
    Visible("CanvasItem.ImageBg");
    // This ground remains for kinds that bring none, such as resources. _drawItem, _drawHero,
    // _drawEquip and _drawHoly replace it once they have found their row.
    Image("CanvasItem.ImageBg", plainGround ? "ui/res/common/b3.png" : "ui/res/common/box_empty.png");
    // For an unknown reward the amount is cleared as well, so that no number stands on an empty
    // ground.
    if (!_draw()) Text("CanvasItem.LabelNum", "");
}

void D_CommonRewardItemCanvas::SetItem(u16 item, u16 count) {
    // m_reward isn't changed here, so a tap would explain whatever reward was set before.
    Get("CanvasItem")->SetTouchEnable(false);
    if (count) Text("CanvasItem.LabelNum", "%d", count);
    _hideParts();
    if (const T_ItemInfo* row = StaticDB::GetItemDBInfo(item)) _icon(row->icon.data());
}

void D_CommonRewardItemCanvas::SetParentFrame(BaseFrame* owner) {
    m_owner = owner;
    D_Control* touch = Get("CanvasItem");
    // The popup is shown for an owner, so without one the cell takes no taps.
    touch->SetTouchEnable(owner);
    if (owner) Click("CanvasItem", &D_CommonRewardItemCanvas::_onClickItem);
}

D_Label* D_CommonRewardItemCanvas::GetNumberLabel() { return Get<D_Label>("CanvasItem.LabelNum"); }

// ---- pictures

void D_CommonRewardItemCanvas::_hideParts() {
    // These parts are alternatives, and the cell may still show one from its last reward.
    // ImageIcon isn't among them, which is why SetItem hides it separately.
    for (const char* part : {"CanvasPosyItem", "CanvasHeroSoul", "CanvasPet", "CanvasHoly"})
        Visible(std::string("CanvasItem.") + part, false);
}

void D_CommonRewardItemCanvas::_icon(const std::string& picture) {
    Visible("CanvasItem.ImageIcon");
    Image("CanvasItem.ImageIcon", picture);
}

bool D_CommonRewardItemCanvas::_draw() {
    switch (m_reward.kind) {
        case GoodsKind::Item:
            return _drawItem();
        case GoodsKind::HeroSoul:
        case GoodsKind::Hero:
            return _drawHero();
        case GoodsKind::Pet:
            return _drawPet();
        case GoodsKind::Equipment:
            return _drawEquip();
        case GoodsKind::RelicChip:
        case GoodsKind::Relic:
            return _drawHoly();
        case GoodsKind::ForgeDrawing:
            Get("CanvasItem")->SetTouchEnable(false);
            _icon(FormatText("ui/res/Forge/p%d.png", {m_reward.id}));
            return true;
    }
    // A kind in the table borrows a resource's picture: 24 gives GetResIco(140). A kind that is
    // neither there nor handled above gets the type_ picture with its own number.
    const auto* resource = std::ranges::find(Resources, m_reward.kind, &std::pair<u16, u16>::first);
    _icon(resource != std::end(Resources) ? GetResIco(resource->second)
                                          : FormatText("ui/res/giftbag/type_%d.png", {m_reward.kind}));
    return true;
}

bool D_CommonRewardItemCanvas::_drawItem() {
    constexpr const char* Grounds[] = {"white", "green", "blue", "purple", "orange"};
    const T_ItemInfo* row = StaticDB::GetItemDBInfo(m_reward.id);
    if (!row) return false;
    // Quality counts from 0 here: 2 gives box_blue.png, while 5 and above fall back to
    // box_white.png.
    Image("CanvasItem.ImageBg", "ui/res/common/box_%s.png",
          Grounds[row->Quality < std::size(Grounds) ? row->Quality : 0]);
    if (row->kind != ItemKind_Posy && row->kind != ItemKind_Rune) {
        _icon(row->icon.data());
        return true;
    }
    // Only posies and runes get this far. They are drawn in CanvasPosyItem, and without a level
    // row its ground, label and level picture are all hidden.
    const T_EquipmentLvlInfo* level = StaticDB::GetConsumeItemInfo(row->Id);
    auto& rune = *Get<D_Canvas>("CanvasItem.CanvasPosyItem");
    rune.setVisible(true);
    rune.Image("Image", row->icon.data());
    rune.Visible({{"ImageBg", row->kind == ItemKind_Rune && level && level->owner && !level->owner->RunesType},
                  {"LabelLevel", level},
                  {"ImageLevel", level}});
    if (level) rune.Text("LabelLevel", "%d", level->level);
    return true;
}

bool D_CommonRewardItemCanvas::_drawHero() {
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(m_reward.id);
    if (!hero) return false;
    Image("CanvasItem.ImageBg", "ui/res/common/head_bk2_%d.png", hero->Quality);
    // A hero and its soul are drawn alike, except that the soul adds IconSoul.
    Visible({{"CanvasItem.CanvasHeroSoul", true},
             {"CanvasItem.CanvasHeroSoul.IconSoul", m_reward.kind == GoodsKind::HeroSoul}});
    Image("CanvasItem.CanvasHeroSoul.ImageHero", GetHeroHeadIcon(*hero));
    return true;
}

bool D_CommonRewardItemCanvas::_drawPet() {
    const T_HeroInfo* pet = StaticDB::GetHeroInfo(m_reward.id);
    if (!pet) return false;
    // Pets are looked up in the hero table too. Their frame belongs to CanvasPet, so the ground
    // set by SetItem stays behind it.
    Visible("CanvasItem.CanvasPet");
    Image("CanvasItem.CanvasPet.ImageBg", Player_Pet::GetPetFrameFile(m_reward.id));
    Image("CanvasItem.CanvasPet.Image", GetHeroHeadIcon(*pet));
    return true;
}

bool D_CommonRewardItemCanvas::_drawEquip() {
    const T_EquipBaseInfo* piece = StaticDB::GetEquipBaseInfo(m_reward.id);
    if (!piece) return true;  // the cell shows only the amount
    Image("CanvasItem.ImageBg", "ui/res/EquipBase/a_%d.png", piece->EquipQuality);
    _icon(FormatText("icon/equip/%s.png", {piece->EquipIcon.data()}));
    return true;
}

bool D_CommonRewardItemCanvas::_drawHoly() {
    const T_HeroHolyInfo* relic = StaticDB::GetHeroHolyInfo(m_reward.id);
    if (!relic) return false;
    const bool isChip = m_reward.kind == GoodsKind::RelicChip;
    Image("CanvasItem.ImageBg", GetHeroHolyBkg(relic->Quality));
    // C1 and C2 exclude each other: the first is for a whole relic, the second for a chip. Both
    // kinds share the icon named after MarkId.
    Visible(
        {{"CanvasItem.CanvasHoly", true}, {"CanvasItem.CanvasHoly.C1", !isChip}, {"CanvasItem.CanvasHoly.C2", isChip}});
    _icon(FormatText("icon/holy/%d.png", {relic->MarkId}));
    return true;
}

void D_CommonRewardItemCanvas::_onClickItem() {
    // SetParentFrame doesn't remove the click handler when it is given no owner, so the handler
    // checks for itself.
    if (!m_owner) return;
    // Only a whole hero opens the hero screen; a hero's soul is explained by the popup like other
    // rewards.
    if (m_reward.kind != GoodsKind::Hero) return ShowRewardPopInfo(m_reward, m_owner, 1);
    if (const T_HeroInfo* hero = StaticDB::GetHeroInfo(m_reward.id))
        HeroMainFrame::m_pThis->ShowFromManualHero(hero, {});
}
