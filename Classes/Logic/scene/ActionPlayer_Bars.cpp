// The panel over a unit: its bars, and for heroes their level, star and protector.
#include "Classes/DBC/StaticDB_EndlessRune.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_SuperPet.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/Logic/Battle/BattleEvents.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/BattleUnit.h"
#include "Classes/Logic/scene/ProgressManager.h"
#include "battle/BattleMode.h"
#include "engine/Format.h"
#include "map/NodeScale.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ProgressEx.h"

using engine::autorelease;
using engine::Point;

// Builds the panel over a unit and keeps its bars in step with the values in HpData. InitHp_Dander
// has to come first, since it creates the HpData that the setters look up. CreateNodeHpProgress
// then builds the panel once, on first need, and leaves pointers to the bars in HpData. SetCurHp
// may cause that building, while SetDander and UpdateDander change a bar only if it is there. The
// methods for towers find the panel and its parts by their tags, so a tag must stay the same
// wherever a part is made or looked up.
enum E_PanelTag { Tag_Badge = 1, Tag_Level, Tag_TopLevel, Tag_Rage, Tag_Hp, Tag_Protector, Tag_Star, Tag_Rune = 10 };

static Hero* heroOf(const INode* node) {
    auto* object = node ? static_cast<GameObject*>(node->GetData()) : nullptr;
    // The type is checked before the cast, as the node's data may be another kind of object. A
    // null node gives null too.
    return object && object->type == Object_Hero ? static_cast<Hero*>(object) : nullptr;
}

// ---- parts of the panel

namespace {

// Adds parts to a panel node, new or already hanging on a unit. The hero may be null if only
// pictures are added, but level() and fate() read it unchecked.
struct Panel {
    engine::Node* node;
    Hero* hero;

    void add(engine::Node* part, Point at, int tag, int z = 0) const {
        part->setIgnoreAnchor(false);
        // With this anchor a position means the middle of a part's lower edge.
        part->setAnchor({0.5f, 0});
        part->setPosition(at);
        node->addChild(part, z, tag);
    }
    D_Image* image(const std::string& file, engine::Size size, Point at, int tag, int z = 0) const {
        auto* picture = autorelease(new D_Image(size.width, size.height));
        picture->SetImage(file);
        add(picture, at, tag, z);
        return picture;
    }
    void text(const std::string& text, int width, float size, engine::Color color, Point at, int tag) const {
        auto* label = autorelease(new D_Label(width, 150));
        label->SetBmpFont("font_1.fnt", false);
        label->SetFontSize(size);
        label->SetColor(color);
        label->SetText(text);
        // The tag serves as the z order too, which lifts a text above the badge at z 0 and the
        // star at z 1.
        add(label, at, tag, tag);
    }
    D_ProgressEx* bar(int width, int height, Point at, int tag, const char* background, const char* content,
                      int maximum, int value) const {
        // Bars are made by the ProgressManager and have to go back to it, which DestoryProgress
        // does.
        D_ProgressEx* bar = ProgressManager::m_pThis->CreateEx(width, height);
        bar->SetProBackground(Img_File, background);
        bar->SetContentImage(Img_File, content);
        bar->SetMaximum(maximum);
        bar->SetContentValue(value);
        add(bar, at, tag);
        return bar;
    }

    void level() const;
    void fate() const;
};

void Panel::level() const {
    // A pet whose level has a star record shows that record's Lv on the star badge in place of its
    // own level.
    const T_PetStar* star = hero->isPet ? StaticDB::GetPetStarOfLevel(hero->level) : nullptr;
    const bool hasArms = hero->IsEquipSoulArms();
    if (hero->isPet)
        image(star ? "ui/res/pet_lvs_bkg.png" : "ui/res/pet_lvl_bkg.png", {180, 144}, {10, 5}, Tag_Badge);
    else if (hasArms)
        image("ui/res/pro3/sa_lvl_bkg.png", {180, 200}, {-200, -5}, Tag_Badge);
    else
        image("ui/res/hero_lvl_bkg.png.pvr.ccz", {180, 150}, {-200, 5}, Tag_Badge);
    const Point at(hero->isPet ? 15 : hasArms ? -200 : -185, g_FontFixed ? 7.5f : -5);
    // The whole panel is scaled by NodeScale::panel later. Dividing the extra points by it here
    // cancels that, so they reach the screen unchanged.
    const float size = g_FontFixed ? 100 + g_FontFixed / NodeScale::panel : 80;  // a language's points don't scale
    text(std::to_string(star ? star->Lv : hero->level), 180, size, {232, 225, 176}, at, Tag_Level);
    if (const TopLevelInfo* top = hero->topLevel ? StaticDB::GetTopLevelInfoByLvl(hero->topLevel) : nullptr)
        text(engine::format("(%d)", int(top->Lv)), 220, 0.95f * size, {0, 225, 0}, at - Point(0, 90), Tag_TopLevel);
}

// A star for every 20 points
void Panel::fate() const {
    constexpr int Stars = 5, PointsPerStar = 20;
    if (hero->isPet || !hero->fateLevel) return;
    const bool hasArms = hero->IsEquipSoulArms();
    image(hasArms ? "ui/res/pro3/fate1_bkg.png" : "ui/res/pro3/fate0_bkg.png",
          hasArms ? engine::Size(610, 225) : engine::Size(630, 175), hasArms ? Point(10, -20) : Point(4, -5), -1, 1);
    auto* sheets = engine::SpriteFrameCache::instance();
    // The sheet is loaded only if its first star can't be found, so later panels reuse it.
    if (!sheets->find("fatestar0.png")) sheets->addSheet("ui/res/pro3/fatestar.plist");
    const auto addStar = [&](const char* picture, int place) {
        engine::SpriteFrame* frame = sheets->find(picture);
        if (!frame) return;
        engine::Sprite* star = engine::Sprite::create(frame);
        // Brings a star of any picture size to a width of 140. The lower limit of 1 avoids a
        // division by zero for an empty frame.
        star->setScale(140 / std::max(star->getContentSize().width, 1.f));
        add(star, Point(100 * place - 35, 145), -1, 1);
    };
    for (int i = 0; i < Stars; ++i) {
        addStar("fatestar0.png", i);
        // The bright star goes to the same place as the dim one. With 45 points, the limits 20 and
        // 40 are reached and 60 is not, so two of five stars are bright.
        if (hero->fateLevel >= PointsPerStar * (i + 1)) addStar("fatestar1.png", i);
    }
}

constexpr const char* HeroBack = "ui/res/pro3/pro_hero_bkg.png";
constexpr const char* ArmsBack = "ui/res/pro3/sa_pro_bkg.png";

struct BarLook {
    const char *background, *own, *enemy;
};
// Soldiers are settled by type first. After that, a missing hero means the look of a building,
// which also covers nodes without an object.
BarLook lookOf(E_GameObjectType type, const Hero* hero) {
    if (type == Object_Soldier)
        return {"ui/res/pro3/pro_soldier_bkg.png", "ui/res/pro3/pro_soldier.png", "ui/res/pro3/pro_soldier_enemy.png"};
    if (!hero) return {HeroBack, "ui/res/pro3/pro_building.png", "ui/res/pro3/pro_building_enemy.png"};
    return {hero->IsEquipSoulArms() ? ArmsBack : HeroBack, "ui/res/pro3/pro_hero.png",
            "ui/res/pro3/pro_hero_enemy.png"};
}

}  // namespace

void ActionPlayer::_makePanel(INode* node, HpData& hp) {
    constexpr int RageHeight = 50, FullRage = 10000;
    const auto* object = static_cast<const GameObject*>(node->GetData());
    Hero* hero = heroOf(node);
    const Panel panel{engine::Node::create(), hero};
    if (hero) {
        panel.level();
        panel.fate();
    }
    const E_GameObjectType type = object ? object->type : Object_Building;
    const BarLook look = lookOf(type, hero);
    const int width = type == Object_Soldier ? 295 : 415;
    // Heroes' bars start further right and up, beside the level badge. A rage bar takes this place
    // and pushes the hit point bar 50 up: for a hero from (95, 25) to (95, 75).
    Point at = hero ? Point(95, 25) : Point();
    const bool isPet = hero && hero->isPet;
    // Negative rage means that the unit has none. Pets get neither bar, so both pointers in HpData
    // stay null for them and users must check.
    if (hp.rage >= 0 && !isPet) {
        const char* background = hero && hero->IsEquipSoulArms() ? ArmsBack : "ui/res/pro3/pro_hero_power_bkg.png";
        hp.rageBar =
            panel.bar(width, RageHeight, at, Tag_Rage, background, "ui/res/pro3/pro_hero_power.png", FullRage, hp.rage);
        at.y += RageHeight;
    }
    if (!isPet) {
        hp.hpBar =
            panel.bar(width, 60, at, Tag_Hp, look.background, hp.own ? look.own : look.enemy, hp.maximum, hp.maximum);
        // Only heroes show their hit points from the start; for others the bar exists but is
        // hidden.
        hp.hpBar->setVisible(hero);
    }
    if (hero && hp.own && !isPet) PlayEnterEffect(node->GetNodeInfo());
    if (hero && hero->protectorLevel && hero->info && hero->info->Race)
        panel.image(engine::format("ui/res/Protector/icon_%d.png", hero->info->Race), {166, 168}, {385, -24},
                    Tag_Protector);

    const bool isJumping = node->moveState && node->moveState->jumpHeight > 0;
    // A node in a jump is left alone, because standing would replace the action it is playing.
    if (node->statusId == -1 && !isJumping) PlayAction(node, Action_Stand, Dir_Down, 0, true);
    node->AddTip(panel.node);
    panel.node->setTag(PanelTag);
    // The panel inherits the node's scale, so that is divided out: on a node scaled by 2 it gets
    // half of NodeScale::panel and looks the same size as on any other.
    panel.node->setScale(NodeScale::panel / node->getScale());
    if (hero && hp.own) NC::Notify(HeroHpBegun, u32(hero->id), hp.maximum);
}

HpData* ActionPlayer::CreateNodeHpProgress(INode* node) {
    HpData* hp = _hp(node);
    // Both checks are needed. A pet's panel has no hit point bar, so only the tag shows that the
    // panel was already made.
    if (hp && !hp->hpBar && !node->getChildByTag(PanelTag)) _makePanel(node, *hp);
    return hp;
}

void ActionPlayer::DestoryProgress(HpData& hp) {
    // The pointers are cleared as the bars are given back, so a second call does nothing and the
    // setters skip the missing bars.
    for (D_ProgressEx** bar : {&hp.hpBar, &hp.rageBar})
        if (*bar) ProgressManager::m_pThis->DestoryEx(std::exchange(*bar, nullptr));
}

// ---- values

void ActionPlayer::InitHp_Dander(INode* node, int maxHp, int rage, int camp, int type, int extra) {
    enum { Tower = 1, Plain = 2 };
    if (!node) return;
    BattleUnit& unit = _unit(node);
    // A repeated call keeps the existing data, with its bars and current hit points.
    if (!unit.hp) unit.hp.emplace();
    HpData* hp = &*unit.hp;
    hp->rage = rage;
    hp->maximum = maxHp;
    hp->extra = extra;
    // Below 0 means not set yet. Only then does the unit start full, so a new maximum doesn't heal
    // it.
    if (hp->hp < 0) hp->hp = maxHp;
    // Outside defence a camp other than 0 is the player's own side; in defence it is camp 0.
    hp->own = bool(camp) != BattleMode::Of(GameLogic::m_pThis->GetState()).isDefence;
    // Units without rage get no panel here. Theirs is made when SetCurHp is first called.
    if (rage < 0 && !hp->hpBar) return;
    CreateNodeHpProgress(node);
    if (!hp->hpBar) return;
    hp->hpBar->SetMaximum(maxHp);
    // The same value is set again so that the bar is drawn against the new maximum.
    hp->hpBar->SetContentValue(hp->hpBar->GetCurrentValue());
    if (rage < 0 || !hp->rageBar) return;
    hp->rageBar->SetContentValue(rage);
    if (type != Tower && type != Plain) return;

    engine::Node* panel = node->getChildByTag(PanelTag);
    panel->setScale(NodeScale::panel * NodeScale::inverse);
    engine::Node* level = panel->getChildByTag(Tag_Level);
    if (type == Plain) {
        hp->rageBar->setVisible(false);
        // A plain unit keeps its hit point bar as it is and loses only the rage bar, the badge and
        // the level.
        for (int tag : {Tag_Badge, Tag_Level})
            if (engine::Node* part = panel->getChildByTag(tag)) part->setVisible(false);
        return;
    }
    hp->hpBar->setVisible(false);
    // The level label exists only for heroes, and the star is placed by it. An existing star is
    // kept, so calling again adds no second one.
    if (!level || panel->getChildByTag(Tag_Star)) return;
    const Panel parts{panel, nullptr};
    parts.image("ui/res/Holy/star_bright.png", {90, 90}, level->getPosition() - Point(90, -30), Tag_Star, 1);
}

void ActionPlayer::SetCurHp(INode* node, int value) {
    // Makes the panel if there is none yet. The value is stored even when the unit has no bar.
    HpData* hp = node ? CreateNodeHpProgress(node) : nullptr;
    if (!hp) return;
    hp->hp = value;
    if (hp->hpBar) hp->hpBar->SetContentValue(value);
}

void ActionPlayer::SetDander(INode* node, int rage) {
    HpData* hp = _hp(node);
    if (!hp) return;
    hp->rage = rage;
    if (hp->rageBar) hp->rageBar->SetContentValue(rage);
}

void ActionPlayer::UpdateDander(INode* node, int rage) {
    HpData* hp = _hp(node);
    if (!hp) return;
    hp->rage += rage;
    // Adds a difference, where SetDander sets a value. The stored rage and the bar are moved by
    // the same amount, so they stay in step if they were equal before.
    if (hp->rageBar) hp->rageBar->ModifyContentValue(rage);
}

// ---- protectors

void ActionPlayer::UpdateProtectorDander(i64 userId, int rage) {
    // Other players' protectors are ignored, as only the main player's is announced.
    if (userId == GetMainPlayer()->GetUserId()) NC::Notify(ProtectorRageChanged, rage);
}

void ActionPlayer::PlayProtectorSkill(i64 userId) {
    if (userId == GetMainPlayer()->GetUserId()) NC::Notify(ProtectorSkillCast);
}

int ActionPlayer::GetProtectorLevel(INode* node) {
    const Hero* hero = heroOf(node);
    return hero ? hero->protectorLevel : 0;
}

// ---- Towers of the pass: a star with the hero's level, and the hero's runes

static D_Label* levelOf(INode* node) {
    engine::Node* panel = node ? node->getChildByTag(PanelTag) : nullptr;
    // The cast relies on Panel::text being what makes the part with this tag. Units other than
    // heroes have no such part and give null.
    return panel ? static_cast<D_Label*>(panel->getChildByTag(Tag_Level)) : nullptr;
}

void ActionPlayer::SetTDLvl(INode* node, int level) {
    constexpr int BrightLevels = 5;
    D_Label* label = levelOf(node);
    if (!label) return;
    const bool isHigh = level > BrightLevels;
    if (auto* star = static_cast<D_Image*>(label->getParent()->getChildByTag(Tag_Star))) {
        star->setPosition(label->getPosition() - Point(label->getFontContentSize().width / 2 + 45, -30));
        star->SetImage(isHigh ? "ui/res/Holy/star01.png" : "ui/res/Holy/star_bright.png");
    }
    // The number stops at 5 and the star tells the rest: level 7 shows a 5 beside star01.png,
    // level 4 shows a 4 beside the bright star.
    label->SetText(std::min(level, BrightLevels));
}

void ActionPlayer::AddTDFW(INode* node, int index, int rune) {
    const T_EndlessRune* info = StaticDB::GetEndlessRune(rune, 1);
    const D_Label* label = levelOf(node);
    if (!info || !label) return;
    const Panel panel{label->getParent(), nullptr};
    const engine::Node* star = panel.node->getChildByTag(Tag_Star);
    const Point from = star ? star->getPosition() : label->getPosition();
    // Runes stand in a row to the right of the star, or of the level if there is no star. Indexes
    // 0, 1 and 2 lie 85, 141 and 197 away, which leaves a gap of 2 between pictures 54 wide. Tags
    // count up from 10, clear of the other parts, so the index must not be negative.
    panel.image("icon/EndlessRune/" + info->Icon, {54, 54}, from + Point(85 + 56 * index, 20), Tag_Rune + index, 1);
}

void ActionPlayer::DelTDFW(INode* node, int index) {
    if (const D_Label* label = levelOf(node)) label->getParent()->removeChildByTag(Tag_Rune + index);
}
