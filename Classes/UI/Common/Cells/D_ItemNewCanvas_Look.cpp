// How an item cell looks: a picture for each kind, the amounts and the badges.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Avatar.h"
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroHoly.h"
#include "Classes/DBC/StaticDB_HeroManual.h"
#include "Classes/DBC/StaticDB_HeroSkin.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_PandoraDice.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/DBC/StaticDB_TDHero.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_UI.h"
#include "uitoolkit/Lacking.h"

using namespace engine;

// Draws an item cell and the amounts and badges on it. A typical fill stores its record in
// m_itemData, looks the id up in a static table, calls _reset to undo what an earlier content
// changed, sets the pictures and ends in _finish. _finish draws the corner number and hands over
// to Refresh, which decides between a plain amount, "owned/needed" and two labels side by side.
// The badge methods belong after the fill, because _reset hides several of those parts and because
// some of them read the kind and id from m_itemData. The countdown runs on a timer until the item
// expires, the cell is reset or it leaves the screen.
constexpr const char *EmptyBox = "ui/res/common/box_empty.png", *WhiteBox = "ui/res/common/box_white.png";

// ---- shared by all kinds

void D_ItemNewCanvas::_take(const T_ItemCustomData& data, i32 kind) {
    // The kind is overwritten because Refresh, ShowHolyStar, ShowPetLevel and ShowCountDown later
    // branch on it, whatever the caller had put in the record.
    m_itemData = data;
    m_itemData.kind = kind;
}

// Most kinds hide the cell if their table lacks the id.
template <class T>
const T* D_ItemNewCanvas::_showWith(const T* row) {
    // A null row hides the whole cell and skips the reset. The next successful fill through here
    // shows the cell again and cleans it up.
    setVisible(row);
    if (row) _reset();
    return row;
}

// Cells are reused for different kinds, so the parts that just some kinds switch on go back to
// hidden here. The amount labels are left to Refresh, and the hook of ShowAsGetted isn't touched.
void D_ItemNewCanvas::_reset() {
    Visible({{"ImageQuality", true},
             {"ImageIcon", true},
             {"ImagePet", false},
             {"CanvasRune", false},
             {"ImagePart", false},
             {"ImageAdd", false},
             {"CanvasTop", false},
             {"CanvasHolyParts", false}});
    // A cell may have no such overlay, hence the test before use.
    if (D_Control* overlay = GetControl("ImgEquipOrange")) overlay->setVisible(false);
    // Keeps the frame behind the other pictures and both amounts in front of them.
    for (const auto& [name, z] : {std::pair("ImageQuality", -1), {"LabelNum", 1}, {"LabelNum2", 1}})
        if (D_Control* control = GetControl(name)) control->setZ(z);
    // _finish calls SetClickEnabled again if the cell takes touches.
    m_bClickEnabled = false;
    // The timer reads the id in m_itemData, which usually belongs to the new content by now, so a
    // countdown of the old item must end here.
    _stopCountDown();
}

void D_ItemNewCanvas::_draw(std::string_view quality, std::string_view icon) {
    Image("ImageQuality", quality);
    Image("ImageIcon", icon);
}

// Comes last in a fill, since it reads the final m_itemData. A topNum of 0 or below hides the
// corner. Clicks are settled before Refresh, which looks at m_bClickEnabled to hide the plus.
void D_ItemNewCanvas::_finish() {
    Visible("CanvasTop", m_itemData.topNum > 0);
    if (m_itemData.topNum > 0) Text("CanvasTop.Label", "+%d", m_itemData.topNum);
    if (IsTouchEnable()) SetClickEnabled(true);
    Refresh(true);
}

// ---- the kinds

void D_ItemNewCanvas::SetItem(const T_ItemCustomData& data) {
    // Resources go first: their id is a resource type and would find an unrelated row in the item
    // table.
    if (data.kind == ItemCell_Res) return SetRes(data);
    m_itemData = data;
    const T_ItemInfo* item = StaticDB::GetItemDBInfo(u16(data.id));
    // Runes and posies are also rows of the item table. They are passed on before _showWith,
    // because SetRune handles visibility itself and can draw an unknown id too.
    if (item && (item->kind == ItemKind_Rune || item->kind == ItemKind_Posy)) return SetRune(data);
    if (!_showWith(item)) return;
    // Qualities 1 to 4 have a coloured frame here; any other value gets the white one.
    const bool isColoured = item->Quality >= 1 && item->Quality <= 4;
    _draw(isColoured ? Tool_GetIconBoxBKG(item->Quality) : WhiteBox, item->icon.data());
    // Must follow _showWith, whose reset hides the orange overlay.
    SetItemQualityFrame(item->Id);
    _finish();
}

void D_ItemNewCanvas::SetRes(const T_ItemCustomData& data) {
    constexpr u32 AllianceSkill = 50;
    _take(data, ItemCell_Res);
    const PlayerResInfo* resource = _showWith(StaticDB::GetPlayerResInfo(u16(data.id)));
    if (!resource) return;
    // One resource type has a purple box; the others share the empty one.
    _draw(data.id == AllianceSkill ? "ui/res/common/box_purple.png" : EmptyBox, resource->Icon);
    _finish();
}

// Shared by heroes, their chips and tower defence heroes. On false the cell is hidden, and the
// callers leave out their badges and _finish.
bool D_ItemNewCanvas::_drawHero(const T_HeroInfo* hero) {
    if (!_showWith(hero)) return false;
    Image("ImageQuality", "ui/res/common/head_bk2_%d.png", hero->Quality);
    Image("ImageIcon", GetHeroHeadIcon(*hero));
    return true;
}

void D_ItemNewCanvas::SetHero(const T_ItemCustomData& data) {
    _take(data, ItemCell_Hero);
    if (_drawHero(StaticDB::GetHeroInfo(u16(data.id)))) _finish();
}

void D_ItemNewCanvas::SetHeroSoul(const T_ItemCustomData& data) {
    _take(data, ItemCell_HeroSoul);
    if (!_drawHero(StaticDB::GetHeroInfo(u16(data.id)))) return;
    // The mark that tells chips from the hero is shown after _drawHero, because the reset in there
    // hides it.
    if (D_Control* mark = Get("ImagePart")) {
        mark->setVisible(true);
        // Sets the mark flush with the end of the cell: a mark 40 high in a cell 136 high gets y =
        // 96.
        mark->setPositionY(float(_height() - mark->_height()));
    }
    _finish();
}

void D_ItemNewCanvas::SetGCSHero(const T_ItemCustomData& data) {
    // Takes the offset off the id: 40012 gives 12, and a plain 12 stays 12. The row found then
    // names the hero whose picture is shown.
    const T_TDHero* hero = StaticDB::GetTDHeroDatas(data.id % 40000);
    // An unknown id leaves the cell and its record as they were.
    if (!hero) return;
    // Stored as an item with the full id, so Refresh doesn't apply its rule for heroes, which
    // hides the plus.
    _take(data, ItemCell_Item);
    if (_drawHero(StaticDB::GetHeroInfo(u16(hero->HeroID)))) _finish();
}

// A look has the quality of the codex's last hero who can wear it.
static const T_HeroInfo* wearer(const T_HeroSkinInfo& skin) {
    const T_HeroInfo* found = nullptr;
    for (const auto& [id, entry] : StaticDB::GetHeroManual()) {
        const T_HeroInfo* hero = StaticDB::GetHeroInfo(id);
        if (!hero) break;
        // There is no early return, so a later match replaces an earlier one. Null means that no
        // wearer was found, and SetHeroSkin then uses the white box.
        if (hero->Mark == skin.Mark) found = hero;
    }
    return found;
}

void D_ItemNewCanvas::SetHeroSkin(const T_ItemCustomData& data) {
    _take(data, ItemCell_HeroSkin);
    const T_HeroSkinInfo* skin = _showWith(StaticDB::GetHeroSkinInfo(i32(data.id)));
    if (!skin) return;
    const T_HeroInfo* hero = wearer(*skin);
    _draw(hero ? FormatText("ui/res/common/head_bk2_%d.png", {hero->Quality}) : WhiteBox,
          FormatText("icon/heronew/%s_s.png", {skin->SmallIcon}));
    _finish();
}

void D_ItemNewCanvas::SetPet(const T_ItemCustomData& data) {
    m_itemData = data;
    const T_HeroInfo* pet = StaticDB::GetHeroInfo(u16(data.id));
    if (!pet) return;
    _reset();
    // The pet's frame goes into ImageIcon and its head into ImagePet. The quality box is therefore
    // hidden, and ImagePet, which _reset hides, is shown.
    _draw(EmptyBox, Player_Pet::GetPetFrameFile(pet->Id));
    Visible({{"ImageQuality", false}, {"ImagePet", true}});
    Image("ImagePet", GetHeroHeadIcon(*pet));
    _finish();
}

// Needs no table row: the picture comes straight from the id.
void D_ItemNewCanvas::SetPetEgg(const T_ItemCustomData& data) {
    m_itemData = data;
    _reset();
    _draw(EmptyBox, Player_Pet::GetPetEggResourse(i32(data.id)));
    _finish();
}

void D_ItemNewCanvas::SetEquip(const T_ItemCustomData& data) {
    m_itemData = data;
    const T_EquipBaseInfo* equip = StaticDB::GetEquipBaseInfo(i32(data.id));
    // Returns before the reset, so an unknown id leaves the pictures alone.
    if (!equip) return;
    _reset();
    Image("ImageQuality", "ui/res/EquipBase/a_%d.png", equip->EquipQuality);
    Image("ImageIcon", "icon/equip/%s.png", equip->EquipIcon.data());
    // Grade 0 has no overlay; grade 3, for example, shows equip_orange_03.png.
    if (equip->EquipLevle) _showOrange(equip->EquipLevle);
    _finish();
}

// The kind is stored before _finish because Refresh leaves the amount label alone for
// ItemCell_Holy but fills it for a chip. False tells the callers to add no badges.
bool D_ItemNewCanvas::_drawHoly(const T_ItemCustomData& data, i32 kind) {
    _take(data, kind);
    const T_HeroHolyInfo* relic = StaticDB::GetHeroHolyInfo(u16(data.id));
    if (!relic) return false;
    _reset();
    _draw(Tool_GetIconBoxBKG(relic->Quality), FormatText("icon/holy/%d.png", {relic->MarkId}));
    // The chip mark and the stars are children of this canvas, which _reset hides.
    Visible("CanvasHolyParts");
    _finish();
    return true;
}

void D_ItemNewCanvas::SetHoly(const T_ItemCustomData& data) {
    // Refresh skipped the label, so this call writes it: level 1, without stars.
    if (_drawHoly(data, ItemCell_Holy)) ShowHolyStar(false, false);
}

void D_ItemNewCanvas::SetHolyChip(const T_ItemCustomData& data) {
    // The label keeps the amount that Refresh wrote; here just the chip mark is added.
    if (_drawHoly(data, ItemCell_HolyChip)) ShowHolyAsChip(true);
}

void D_ItemNewCanvas::SetTDItem(const T_ItemCustomData& data) {
    constexpr const char* pictures[] = {"consume", "exp", "talent"};
    m_itemData = data;
    // The picture depends on the kind alone, so the record gets the same id for all three.
    m_itemData.id = 1;
    _reset();
    Image("ImageQuality", Tool_GetIconBoxBKG(5));
    // The three kinds follow each other in the enum: ItemCell_TDExp is one past ItemCell_TDConsume
    // and picks "exp". Clamping keeps a foreign kind inside the array.
    Image("ImageIcon", "ui/res/TowerDefenNew/%s.png", pictures[std::clamp(data.kind - ItemCell_TDConsume, 0, 2)]);
    // Must come before _finish, which enables clicks just for a cell that takes touches.
    SetTouchEnable(true);
    _finish();
}

// Shows only a picture, which no tap explains.
void D_ItemNewCanvas::_drawAlone(const T_ItemCustomData& data, const std::string& icon) {
    m_itemData = data;
    _reset();
    _draw(EmptyBox, icon);
    // Switched off before _finish, so that it doesn't enable clicks.
    SetTouchEnable(false);
    _finish();
}

void D_ItemNewCanvas::SetForgeDrawings(const T_ItemCustomData& data) {
    _drawAlone(data, FormatText("ui/res/Forge/p%d.png", {data.id}));
}

void D_ItemNewCanvas::SetDreamLandPuzzle(const T_ItemCustomData& data) {
    _drawAlone(data, FormatText("ui/res/DreamLand/fragments%d.png", {data.id}));
}

void D_ItemNewCanvas::SetDreamLandTreasure(const T_ItemCustomData& data) {
    constexpr const char* vessels[] = {"bottle", "teapot", "box"};  // their kinds are 1 to 4, 11 to 14 and 21 to 24
    m_itemData = data;
    _reset();
    Image("ImageQuality", EmptyBox);
    // The tens choose the vessel and the units its size or look: 13 gives vessel 1 and number 3, a
    // teapot.
    const u32 vessel = data.id / 10, number = data.id % 10;
    // 25 has a picture of its own and is tested first, since the range below ends at number 4.
    if (data.id == 25)
        Image("ImageIcon", "ui/res/DreamLand/box1.png");
    else if (vessel < 3 && number >= 1 && number <= 4)
        Image("ImageIcon", "ui/res/DreamLand/%s.png", vessels[vessel]);
    _finish();
}

// The cell looks like the sold thing, and counts as that from now on.
void D_ItemNewCanvas::SetPandoraStoreItem(const T_ItemCustomData& data) {
    m_itemData = data;
    const T_PandoraStoreItem* goods = _showWith(StaticDB::GetPandoraStoreItem(i32(data.id)));
    if (!goods) return;
    T_ItemCustomData sold =
        ConvertTypeResInfoBig2ItemCustomData({u16(goods->Itemtype), u16(goods->ItemID), goods->Bundlenumber});
    // The caller's amounts replace those of the conversion, so the bundle size isn't shown unless
    // the caller passes it as the count.
    sold.count = data.count;
    sold.topNum = data.topNum;
    sold.ownedCount = data.ownedCount;
    SetMatchItem(sold);
    // Comes after SetMatchItem, which sets the icon of the sold thing; an icon of the store's own
    // then wins.
    if (!goods->Icon.empty()) Image("ImageIcon", goods->Icon);
}

void D_ItemNewCanvas::SetPandoraDice(const T_ItemCustomData& data) {
    m_itemData = data;
    const T_PandoraDice* die = _showWith(StaticDB::GetPandoraDice(i32(data.id)));
    if (!die) return;
    _draw(Tool_GetIconBoxBKG(die->Quality), die->GetIcon());
    _finish();
}

void D_ItemNewCanvas::SetAvatar(const T_ItemCustomData& data) {
    m_itemData = data;
    const T_AvatarFrameInfo* frame = StaticDB::GetAvatarFrameInfo(u16(data.id));
    if (!frame) return;
    // The earlier return on a missing frame comes before this reset and so keeps the old pictures.
    _reset();
    _draw("ui/res/common/box_orange.png", FormatText("icon/Avatar/%s.png", {frame->Icon.data()}));
    _finish();
}

// ---- runes

void D_ItemNewCanvas::SetRune(const T_ItemCustomData& data) {
    // A first guess: whatever isn't marked as a rune starts as a posy. _drawRune corrects it from
    // the table; for an unknown id the guess stands and picks the picture.
    _take(data, data.kind == ItemCell_Rune ? ItemCell_Rune : ItemCell_Posy);
    // Runes have a picture even for an unknown id, so the cell is shown again in case an earlier
    // fill had hidden it.
    setVisible(true);
    _reset();
    Visible({{"CanvasRune", true}, {"ImageQuality", false}, {"CanvasRune.ImageSubLevel", false}});
    const T_EquipmentLvlInfo* rune = StaticDB::GetRunesLvlInfoById(u16(data.id));
    rune ? _drawRune(*rune) : _drawUnknownRune();
    // An unknown or empty rune has no level to show.
    ShowRuneLevel(rune != nullptr);
    _finish();
}

void D_ItemNewCanvas::_drawUnknownRune() {
    // Id 0, from SetUnknowRune, stands for any rune. Other ids without a row, such as the
    // UINT16_MAX of SetEmptyRune, get the picture of an empty place.
    const bool isPosy = m_itemData.kind == ItemCell_Posy, isAny = m_itemData.id == 0;
    Image("ImageIcon", isPosy  ? isAny ? "icon/Posy/000.png" : "ui/res/HeroNew/spar_06.png"
                       : isAny ? "ui/res/hero/runesques.png"
                               : "ui/res/hero/runes_item_ept_new.png");
    Visible("CanvasRune.ImageCover", isPosy);
}

void D_ItemNewCanvas::_drawRune(const T_EquipmentLvlInfo& rune) {
    const T_ItemInfo* item = StaticDB::GetItemDBInfo(u16(m_itemData.id));
    const bool hasPlace = item && item->kind == ItemKind_Posy;
    // With an owned amount but no needed one, the need comes from the rune's level row: owning 2
    // with a RuneNum of 3 then counts as short. It must be set before _finish draws the amounts.
    if (m_itemData.ownedCount >= 0 && m_itemData.count == -1) m_itemData.count = rune.RuneNum;
    // A topNum of -1 asks for the number from the currency table, which depends on the level and
    // on whether the item is a posy with a place.
    if (m_itemData.topNum == -1)
        m_itemData.topNum = i32(StaticDB::GetRunesChangeCurrency(hasPlace ? 1 : 2, rune.level));

    // A row without an owner counts as a posy.
    const bool isPosy = !rune.owner || rune.owner->RunesType == 0;
    m_itemData.kind = isPosy ? ItemCell_Posy : ItemCell_Rune;
    Image("ImageIcon", FormatText(isPosy ? "icon/Posy/%d.png" : "icon/Runes/%d.png", {rune.Icon}));
    // At most one of the two is shown: the place for a posy that has one, the cover for a posy
    // without. Other runes show neither.
    Visible({{"CanvasRune.ImageCover", isPosy && !hasPlace}, {"CanvasRune.ImageSubLevel", isPosy && hasPlace}});
    if (isPosy && hasPlace) Image("CanvasRune.ImageSubLevel", "ui/res/hero/posy_pos_%d.png", rune.position);
    Text("CanvasRune.LabelLevel", "%d", rune.level);
}

void D_ItemNewCanvas::ShowRuneLevel(bool show) {
    Visible({{"CanvasRune.LabelLevel", show}, {"CanvasRune.ImageLevel", show}});
}

// A level of 0 or below hides the label and its background instead of showing a number.
void D_ItemNewCanvas::ShowRuneLevel(int level) {
    ShowRuneLevel(level > 0);
    if (level > 0) Text("CanvasRune.LabelLevel", "%d", level);
}

// ---- what is only partly known, or an empty cell

void D_ItemNewCanvas::SetEmptyRune(int runeType) { SetRune({.id = UINT16_MAX, .kind = ItemCell_Posy + runeType}); }

// Relies on ItemCell_Rune following ItemCell_Posy: runeType 0 gives a posy and 1 a rune. Id 0
// selects the picture for any rune.
void D_ItemNewCanvas::SetUnknowRune(int runeType, int count) { SetRune(0, runeType, {.count = count}); }

void D_ItemNewCanvas::SetUnknowPet() {
    _reset();
    Image("ImageQuality", "ui/res/HeroNew/pet_icon_01.png");
    ShowPetLevel(-1);
    // The one picture set above stands for the whole pet, so the icon that _reset showed is hidden
    // again.
    Visible("ImageIcon", false);
}

void D_ItemNewCanvas::SetUnknowEquip(int shape, int quality, int count) {
    _reset();
    Image("ImageQuality", "ui/res/EquipBase/a_%d.png", quality);
    // Shape 1 has its own picture; every other shape shares the second.
    Image("ImageIcon", "ui/res/EquipBase/unknown_%d.png", shape == 1 ? 1 : 2);
    // An owned amount of -1 means that no shortage can be shown.
    Refresh(count, -1, true);
}

void D_ItemNewCanvas::SetNone(int count, int ownedCount) {
    // Hides everything first; Refresh then shows the labels it needs.
    for (D_Control* control : GetControls()) control->setVisible(false);
    // Must be set before Refresh, which would return at once if the cell had held a relic.
    m_itemData.kind = ItemCell_None;
    Refresh(count, ownedCount, true);
}

// ---- amounts

void D_ItemNewCanvas::Refresh(int count, int ownedCount, bool split) {
    if (m_itemData.kind == ItemCell_Holy) return;  // the label has the relic's level
    m_itemData.count = count;
    m_itemData.ownedCount = ownedCount;
    // IsPlusEnabled reads m_itemData, so both amounts are stored first. Owning 3 of 5 is short; an
    // owned amount of -1 never is.
    const bool isShort = IsPlusEnabled();
    Visible({{"LabelNum", count >= 0}, {"LabelNum2", split && isShort}});
    if (D_Control* amount = GetControl("LabelNum"); amount && amount->getScaleX() != 1) {  // by an earlier shortage
        // Keeps the right edge in place while the scale returns to 1, so the old scale must still
        // be set. A label 40 wide at scale 0.5 and x = 67 ends at 97; it moves to 57 and still
        // ends at 97.
        amount->setPositionX(amount->getPositionX() - amount->_width() * (1 - amount->getScaleX()) / 2);
        amount->setScale(1);
    }
    // Done before _drawShortage, whose call of _refreshPlus has the last word on the plus.
    if (m_bClickEnabled || m_itemData.kind == ItemCell_Hero) Visible("ImageAdd", false);
    // A shortage fills both labels if split is set, or else puts "3/5" into one. Without a
    // shortage the amount stands alone, and -1 leaves the hidden label's text unchanged.
    if (isShort && split)
        _drawShortage();
    else if (isShort)
        Text("LabelNum", "%s/%s", FormatNumUnit(ownedCount), FormatNumUnit(count));
    else if (count >= 0)
        Text("LabelNum", "%d", count);
    // Only an amount of exactly 0 is grey. Any other value, -1 included, takes back an earlier
    // grey, also one set from outside.
    SetGray(count == 0);
}

// The labels for owned and needed stand side by side and read as one text.
void D_ItemNewCanvas::_drawShortage() {
    auto *needed = Get<D_Label>("LabelNum"), *owned = Get<D_Label>("LabelNum2");
    // Both labels are needed for the pair; without one of them nothing is drawn.
    if (!needed || !owned) return;
    needed->SetText("/" + FormatNumUnit(m_itemData.count), true);
    owned->SetText(FormatNumUnit(m_itemData.ownedCount), true);
    const float margin = 3 * D_UI::m_pThis->GetFixedScale(), right = _width() - margin;
    const float text = needed->getFontContentSize().width + owned->getFontContentSize().width;
    // Shrinks text that is too wide but never enlarges it: room for 94 and text of 188 give 0.5.
    // The slash keeps the divisor above 0.
    const float scale = std::min(1.f, (right - margin) / text);
    for (D_Label* label : {needed, owned}) label->setScale(scale);  // around their middles
    // A label scaled around its middle loses half of the shrinkage on each side, and the position
    // allows for that. With right = 97, scale 0.5 and widths of 100 and 88, the needed amount gets
    // x = 22 and covers 47 to 97; the owned one gets x = -19 and covers 3 to 47, so they meet.
    needed->setPositionX(right - needed->_width() * (1 + scale) / 2);
    owned->setPositionX(right - text * scale - owned->_width() * (1 - scale) / 2);
    _refreshPlus();
}

void D_ItemNewCanvas::SetLabelNum(int held, int needed) {
    // Changes the text but not the amounts in m_itemData, so IsPlusEnabled still answers from the
    // last Refresh.
    SetBottomLabel(FormatText("%d/%d", {held, needed}).c_str());
    if (auto* label = dynamic_cast<D_Label*>(GetControl("LabelNum"))) ShowLacking(*label, !held);
}

// Free text in place of the amount; it lasts until the next Refresh that shows one. Does nothing
// in a cell that lacks either label.
void D_ItemNewCanvas::SetBottomLabel(const char* text) {
    if (!GetControl("LabelNum") || !GetControl("LabelNum2")) return;
    Visible({{"LabelNum", true}, {"LabelNum2", false}});
    Text("LabelNum", text);
}

void D_ItemNewCanvas::SetTopLabel(const char* text) {
    // Null and empty text both hide the corner.
    const bool hasText = text && *text;
    Visible("CanvasTop", hasText);
    if (hasText) Text("CanvasTop.Label", text);
}

// ---- frames and badges

void D_ItemNewCanvas::SetGray(bool gray) {
    for (const char* name : {"ImageQuality", "ImageIcon", "ImagePet", "ImgEquipOrange"})
        if (D_Control* image = GetControl(name)) image->SetGray(gray);
}

void D_ItemNewCanvas::SetQualityEmpty() {
    // Depends on the stored kind, so the cell must be filled first.
    Image("ImageQuality", m_itemData.kind == ItemCell_Res ? EmptyBox : WhiteBox);
}

void D_ItemNewCanvas::SetQualityVisible(bool visible) { Visible("ImageQuality", visible); }

void D_ItemNewCanvas::_showOrange(int grade) {
    auto* overlay = dynamic_cast<D_Image*>(GetControl("ImgEquipOrange"));
    if (!overlay) return;
    overlay->setVisible(true);
    // The name has room for a single digit after the 0.
    overlay->SetImage(FormatText("ui/res/EquipBase/equip_orange_0%d.png", {grade}));
}

// Items that give orange equipment come in two series of five; the first of each is plain.
void D_ItemNewCanvas::SetItemQualityFrame(int itemId) {
    constexpr i32 First = 151, Last = 160, Series = 5;
    const T_ItemInfo* item = StaticDB::GetItemDBInfo(u16(itemId));
    // Other items leave the overlay as it is; in a fill _reset has already hidden it.
    if (!item || item->ItemType < First || item->ItemType > Last) return;
    // Type 153 gives grade 2 and 160 gives 4; 151 and 156 give 0 and so get no overlay.
    if (const int grade = (item->ItemType - First) % Series) _showOrange(grade);
}

void D_ItemNewCanvas::ShowPetLevel(int level) {
    if (m_itemData.kind != ItemCell_Pet) return;
    // The level takes the place of the amounts, so a later Refresh overwrites it.
    Visible({{"LabelNum", level > 0}, {"LabelNum2", false}});
    TextId("LabelNum", 74, level);
}

void D_ItemNewCanvas::ShowHolyAsChip(bool show) {
    // The stars are hidden either way, since a chip has none.
    Visible({{"CanvasHolyParts.ImageChip", show}, {"CanvasHolyParts.CanvasStar", false}});
}

void D_ItemNewCanvas::ShowHolyStar(bool showStars, bool maxed) {
    constexpr int MaxLevel = 10, MaxStars = 5;
    if (m_itemData.kind != ItemCell_Holy) return;
    // These values stay for a relic that isn't owned or whose stars aren't wanted: level 1, and -1
    // for no row of stars. A row with 0 stars is different: its canvas is shown, with each star
    // hidden.
    int level = 1, stars = -1;
    if (showStars && maxed) {
        level = MaxLevel;
        stars = MaxStars;
    } else if (const auto* owned = Player_Holy::m_pThis->GetHeroHolyData(i32(m_itemData.id));
               showStars && owned && owned->level) {
        level = owned->level;
        stars = owned->star;
    }
    // The label carries the level here, which is why Refresh leaves it alone for this kind.
    Visible({{"CanvasHolyParts.ImageChip", false},
             {"CanvasHolyParts.CanvasStar", stars >= 0},
             {"LabelNum", true},
             {"LabelNum2", false}});
    TextId("LabelNum", Phrase::ShortLevel, level);
    if (stars >= 0) _drawHolyStars(stars, maxed);
}

void D_ItemNewCanvas::_drawHolyStars(int stars, bool maxed) {
    const T_HeroHolyInfo* relic = StaticDB::GetHeroHolyInfo(u16(m_itemData.id));
    const T_HeroHolyStar* step = relic ? StaticDB::GetHeroHolyStar(relic->Quality, u8(stars)) : nullptr;
    // Bright stars need a known step that isn't awakened. A maxed relic, or one without a matching
    // row, uses the other picture.
    const bool isBright = !maxed && step && !step->Awaken;
    auto* row = Get<D_Canvas>("CanvasHolyParts.CanvasStar");
    if (!row) return;
    int place = 0;
    for (D_Control* star : row->GetControls()) {
        // The first children of the row are the ones shown, so their order matters: with 3 stars,
        // places 0 to 2 are visible.
        star->setVisible(place++ < stars);
        row->Image(star->GetName(), isBright ? "ui/res/Holy/star_bright.png" : "ui/res/Holy/star01.png");
    }
}

void D_ItemNewCanvas::ShowAsGetted(bool show) {
    D_Control* hook = GetControl("ImageHook");
    // The hook is made on the first call that shows it; later calls find it by name and just
    // switch it. Hiding a hook that was never made does nothing.
    if (!hook && show) {
        // The picture is sized for a cell 136 wide and enlarged by a fifth: there it becomes 124
        // by 96, and it shrinks with smaller cells.
        const float scale = _width() / 136.f * 1.2f;
        auto* image = autorelease(new D_Image(int(104 * scale), int(80 * scale)));
        image->SetImage("ui/res/WorldTree/hook.png");
        image->setPosition((_width() - image->_width()) * 0.5f, (_height() - image->_height()) * 0.5f);
        Append(image, "ImageHook");
        hook = image;
    }
    if (hook) hook->setVisible(show);
}

// ---- the time that a limited item has left

void D_ItemNewCanvas::ShowCountDown() {
    const T_ItemInfo* item = m_itemData.kind == ItemCell_Item ? StaticDB::GetItemDBInfo(u16(m_itemData.id)) : nullptr;
    if (!item || item->ItemType != ItemType_Expiring) return;
    auto* label = dynamic_cast<D_Label*>(GetControl("LabelCD"));
    // A visible label means that the countdown is running or has ended as expired. _stopCountDown
    // hides it, which allows a new start.
    if (label && label->isVisible()) return;
    if (!label) {
        // Cloned from the amount label to take over its font. The clone is kept under its own name
        // and used again for later items.
        auto* like = Get<D_Label>("LabelNum2");
        if (!like) return;
        // Three quarters of the amount's size, cut to a whole number: 20 gives 15.
        const int size = int(int(like->GetFontSize()) * 0.75f);
        label = static_cast<D_Label*>(like->Clone());
        label->SetColor(engine::Color(255, 255, 255));
        label->SetFontSize(float(size));
        label->setContentSize(Size(_width(), size + 2));
        label->SetHorizontalAlignment(Text_Center);
        // Most of the label lies outside the cell, and 0.3 of its height overlaps the edge.
        label->setPosition(0, label->_height() * -0.7f);
        Append(label, "LabelCD");
    }
    label->setVisible(true);
    schedule({this, &D_ItemNewCanvas::_updateCountDown}, 0.5f);
    // Fills the label at once instead of after the first half second.
    _updateCountDown();
}

void D_ItemNewCanvas::_updateCountDown(float) {
    constexpr int Expired = 133143;
    constexpr i64 Day = 86400;
    auto* label = Get<D_Label>("LabelCD");
    // Signed 64-bit arithmetic keeps a time in the past negative instead of wrapping to a huge
    // rest.
    const i64 left = i64(CItemMgr::m_pThis->GetExpiryDate(u16(m_itemData.id))) - ServerNow();
    // The last day is marked in red, and so is an expired item.
    ShowLacking(*label, left <= Day, {{255, 38, 38}});
    // The cast is fine because the rest is above 0 here.
    if (left > 0) return label->SetText(FormatTimeWith2Unit(u32(left), false));
    label->SetTextId(Expired);
    // The expired text no longer changes, so the timer ends while the label stays visible.
    unschedule({this, &D_ItemNewCanvas::_updateCountDown});
}

void D_ItemNewCanvas::_stopCountDown() {
    D_Control* label = GetControl("LabelCD");
    // Without a label no countdown was ever started, so there is no timer to end.
    if (!label) return;
    unschedule({this, &D_ItemNewCanvas::_updateCountDown});
    label->setVisible(false);
}

void D_ItemNewCanvas::onExit() {
    // The timer ends before the base class leaves. It doesn't start again by itself: ShowCountDown
    // must be called anew when the cell returns.
    _stopCountDown();
    D_Custom::onExit();
}
