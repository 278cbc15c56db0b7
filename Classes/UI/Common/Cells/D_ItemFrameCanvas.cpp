/*
 * Shows one reward as a picture with its amount and explains it on a tap. Both forms of SetItem
 * start with _begin, which hides all looks and renews the tap handler, then store the reward and
 * choose by its kind either a drawing function or a plain picture. The two forms exist because
 * gifts and rewards number their kinds differently. SetIconBKGVisible belongs after SetItem, since
 * _begin hides the background and drawing decides whether the picture has its own.
 */
#include "Classes/UI/Common/Cells/D_ItemFrameCanvas.h"

#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Gift.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroHoly.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Common/ShowRewardPopInfo.h"
#include "uitoolkit/D_CustomCache.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

static CRegist<D_ItemFrameCanvas> s_regist("ItemFrameCanvas.xml",
                                           {"Bkg", "HeroCanvas", "PetCanvas", "PosyCanvas", "SPImg"});

void D_ItemFrameCanvas::_begin(BaseFrame* owner, int count, bool showCount) {
    m_owner = owner;
    m_hasOwnGround = false;
    // Each drawing function shows only what it needs, so everything of the last reward has to be
    // hidden here.
    Visible({{"SPImg", false},
             {"Bkg", false},
             {"Icon", false},
             {"HeroCanvas", false},
             {"PetCanvas", false},
             {"PosyCanvas", false},
             {"Num", showCount && count > 0}});
    Text("Num", "x%d", count);
    HideLeftovers({"Holy", "HeroCanvas.CareerImg"});
    SetTouchEnable(true);
    // Without this, each refill of the cell would add one more handler to a tap.
    RemoveAllEvent();
    // The handler reads the members at the time of the tap, so it sees the reward that SetItem
    // stores after _begin. The owner is a bare pointer and must outlive the cell's use.
    OnClick([this](D_Control*) { ShowRewardPopInfo(m_reward, m_owner, 1); });
}

// Kinds up to `lastOwn` have pictures of their own, the others show a resource's picture.
static std::string pictureOf(int kind, int lastOwn, std::initializer_list<std::pair<int, u16>> resources) {
    // With lastOwn 4, kind 2 gives type_2.png, while gift kind 7 is looked up in the pairs and
    // shows the picture of resource 6.
    if (kind >= 1 && kind <= lastOwn) return FormatText("ui/res/giftbag/type_%d.png", {kind});
    for (const auto& [known, resource] : resources)
        if (known == kind) return GetResIco(resource);
    return "";
}

void D_ItemFrameCanvas::SetItem(const T_GiftItem& content, BaseFrame* owner, bool showCount) {
    _begin(owner, content.count, showCount);
    m_reward = {GoodsKind::Item, content.id, content.count};
    // Set on every fill, because a reused cell would otherwise keep the alignment of a chip.
    Get<D_Label>("Num")->SetHorizontalAlignment(content.kind == GiftKind_HolyChip ? Text_Right : Text_Center);
    switch (content.kind) {
        case GiftKind_Hero:
        case GiftKind_HeroSoul:
            return _drawHero(content.id, content.kind == GiftKind_HeroSoul);
        case GiftKind_Item:
            return _drawItem(content.id);
        case GiftKind_PetEgg:
            return _icon(Player_Pet::GetPetEggResourse(content.id));
        case GiftKind_Pet:
            return _drawPet(content.id);
        case GiftKind_Equip:
            return _drawEquip(content.id);
        case GiftKind_HolyChip:
        case GiftKind_Holy:
            return _drawHoly(content.id, content.kind == GiftKind_HolyChip);
    }
    // Reached only by kinds that the switch doesn't draw, since each of its cases returns.
    _icon(pictureOf(content.kind, 4, {{7, 6}, {8, 7}, {9, 8}, {11, 9}, {15, 56}, {16, 3}}));
}

void D_ItemFrameCanvas::SetItem(const TypeResInfoBig& reward, BaseFrame* owner, bool showCount) {
    constexpr u16 HeroSoul = 4;
    _begin(owner, reward.amount, showCount);
    m_reward = reward;
    switch (reward.kind) {
        case HeroSoul:
        case GoodsKind::Hero:
            return _drawHero(reward.id, reward.kind == HeroSoul);
        case GoodsKind::Item:
            return _drawItem(reward.id);
        case GoodsKind::Pet:
            return _drawPet(reward.id);
        case GoodsKind::Equipment:
            return _drawEquip(reward.id);
    }
    // The same resources under other numbers: resource 8 is kind 7 here but kind 9 among gifts.
    // The two tables can't be exchanged.
    _icon(pictureOf(reward.kind, 3, {{6, 6}, {7, 8}, {8, 7}, {9, 9}, {10, 3}, {17, 56}}));
}

void D_ItemFrameCanvas::SetIconBKGVisible(bool visible) {
    // Only ever adds the background; false leaves the cell as it is.
    if (!visible || m_hasOwnGround) return;
    Visible("Bkg");
    Image("Bkg", "ui/res/giftbag/item.png");
}

// ---- looks

void D_ItemFrameCanvas::_icon(const std::string& picture, const std::string& ground) {
    // Without a ground the background is hidden, and SetIconBKGVisible may add the common one
    // later.
    Visible({{"Icon", true}, {"Bkg", !ground.empty()}});
    Image("Icon", picture);
    if (!ground.empty()) Image("Bkg", ground);
}

void D_ItemFrameCanvas::_drawItem(u16 item) {
    const T_ItemInfo* row = StaticDB::GetItemDBInfo(item);
    if (!row) return;
    // Ordinary items need only their icon. Inscriptions and runes go on to a canvas of their own,
    // which also shows a level. An unknown id or a missing level record leaves the cell without a
    // picture.
    if (row->kind != ItemKind_Posy && row->kind != ItemKind_Rune) return _icon(row->icon.data());
    const T_EquipmentLvlInfo* level = StaticDB::GetConsumeItemInfo(item);
    if (!level) return;
    const bool isInscription = row->kind == ItemKind_Posy;
    auto& rune = *Get<D_Canvas>("PosyCanvas");
    rune.setVisible(true);
    rune.Image("PosyIcon", row->icon.data());
    rune.Text("LvlLabel", "%d", level->level);
    // An inscription shows the picture of its position. A rune has the background instead, but
    // only if its level has an owner whose RunesType is 0.
    rune.Visible({{"PosImg", isInscription}, {"Bkg", !isInscription && level->owner && !level->owner->RunesType}});
    if (isInscription) rune.Image("PosImg", "ui/res/hero/posy_pos_%d.png", level->position);
}

void D_ItemFrameCanvas::_drawHero(u16 id, bool isSoul) {
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(id);
    if (!hero) return;
    auto& head = *Get<D_Canvas>("HeroCanvas");
    head.setVisible(true);
    head.Image("HeroImg", GetHeroPortrait(*hero, "_s"));
    // A soul has its own mark in place of the awakening and the stars, so the rest is skipped for
    // it.
    head.Visible({{"IconSoul", isSoul}, {"AwakeImg", !isSoul}, {"StarImg", !isSoul}, {"StarNum", !isSoul}});
    if (isSoul) return;
    head.Image("AwakeImg", GetHeroAwakeResources(hero->Awake));
    head.Text("StarNum", "1");
}

void D_ItemFrameCanvas::_drawPet(u16 id) {
    const T_HeroInfo* pet = StaticDB::GetHeroInfo(id);
    if (!pet) return;
    Visible("PetCanvas");
    Image("PetCanvas.Img", GetHeroPortrait(*pet, "_s"));
    Player_Pet::SetPetHeaderBkg(Get<D_Image>("PetCanvas.Bkg"), id);
}

void D_ItemFrameCanvas::_drawEquip(u16 id) {
    // Set before the lookup, so even an unknown id gets no common background later.
    m_hasOwnGround = true;
    if (const T_EquipBaseInfo* piece = StaticDB::GetEquipBaseInfo(id))
        _icon(FormatText("icon/equip/%s.png", {piece->EquipIcon.data()}),
              FormatText("ui/res/EquipBase/a_%d.png", {piece->EquipQuality}));
}

void D_ItemFrameCanvas::_drawHoly(u16 id, bool isChip) {
    m_hasOwnGround = true;
    const T_HeroHolyInfo* relic = StaticDB::GetHeroHolyInfo(id);
    if (!relic) return;
    _icon(FormatText("icon/holy/%d.png", {relic->MarkId}), Tool_GetIconBoxBKG(relic->Quality));
    // The mark tells a chip from the whole relic, as both use the same picture and frame.
    Visible("SPImg", isChip);
}
