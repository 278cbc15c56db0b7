// The panel that tells what a reward is. A second tap closes it.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/UI/Reward/GetRewardFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

namespace act = engine::act;

// The panel's root control, which is shown, hidden and scaled as a whole; PANEL is the path of the
// frame inside it and ends in a dot, so that a control's name can follow directly.
constexpr const char* Details = "CanvasItemInfo";
#define PANEL "CanvasItemInfo.ItemInfoAlertNew.CanvasFrame."

void GetRewardFrame::_initDetails() {
    Click(PANEL "CloseImg", [this] { Visible(Details, false); });
}

namespace {

struct Description {
    int title;
    std::string name, text;
};

// Finds the title, name and text for a reward. Empty for a kind that isn't handled here and for an
// id without a row in its table. Souls and pets are looked up as heroes, so the id of a pet's cell
// has to be its hero's, as petCell in GiftContents.cpp sets it.
std::optional<Description> describe(const T_ItemCustomData& reward) {
    constexpr int About = 51, Soul = 41298, Souls = 42226, Pets = 34758;
    const u16 id = u16(reward.id);
    if (reward.kind == ItemCell_Item || reward.kind == ItemCell_Posy || reward.kind == ItemCell_Rune) {
        const T_ItemInfo* item = CItemMgr::GetItemDBInfo(id);
        if (!item) return {};
        return Description{Phrase::WhatItIs, GetTextInfo(item->NameId), CItemMgr::GetItemDesc(id, 1)};
    }
    const bool isSoul = reward.kind == ItemCell_HeroSoul, isPet = reward.kind == ItemCell_Pet;
    // Only these three kinds ask the hero table. The id of another kind could match some hero's
    // row by chance and bring up the wrong text.
    const T_HeroInfo* hero = isSoul || isPet || reward.kind == ItemCell_Hero ? StaticDB::GetHeroInfo(id) : nullptr;
    if (!hero) return {};
    const std::string name = GetTextInfo(hero->NameID);
    if (isSoul) return Description{About, FormatText(GetTextInfo(Soul), {name}), GetTextInfo(Souls)};
    if (isPet) return Description{About, name, GetTextInfo(Pets)};
    // A hero is described by its first skill at level 1. If the skill has no row, the text id is
    // 0.
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(u16(hero->Skill1), u8(1));
    return Description{About, name, GetTextInfo(skill ? int(skill->TextId) : 0)};
}

}  // namespace

bool GetRewardFrame::_showDetails(const T_ItemCustomData& reward) {
    D_Control* details = Get(Details);
    // Any tap on a reward while the panel is open only closes it, even if it hits another reward.
    // The result is true, since the tap has been dealt with.
    if (details->isVisible()) return details->setVisible(false), true;
    // Looked up before anything is shown, so that a result of false leaves the panel hidden.
    const std::optional<Description> about = describe(reward);
    if (!about) return false;
    details->setVisible(true);
    Visible(PANEL "CanvasMain");
    TextId(PANEL "TitleLabel", about->title);
    Text(PANEL "CanvasMain.NameLabel", about->name);
    ScrollText(PANEL "CanvasMain.TipLabel", about->text);
    D_Control* found = Get<D_Canvas>("CanvasItemInfo.ItemInfoAlertNew.CanvasFrame")->FindControl("#ItemNewCanvas");
    if (auto* cell = dynamic_cast<D_ItemNewCanvas*>(found)) {
        cell->SetMatchItem({.id = reward.id, .kind = reward.kind});
        cell->SetClickEnabled(false);
        cell->ShowCountDown();
    }
    engine::IntervalAction* grow = act::scaleBy(0.1f, 1.06f);
    // scaleBy multiplies the present scale. Without the stop and the reset to 1, a bounce that was
    // broken off halfway would leave the panel too large, and the next one would start from there.
    // Each bounce grows by 6% and shrinks back, 0.1 s each way.
    details->stopAllActions();
    details->setScale(1);
    details->runAction(act::sequence({grow, grow->reverse()}));
    return true;
}
