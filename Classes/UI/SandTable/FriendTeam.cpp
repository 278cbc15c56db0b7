// The line-up of a friend who helps against the boss of the Sand Table.
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Net/NetCenter/SandTableHandler.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"

// The lists cover the whole team, so each entry is matched by the hero's id, not by his base id. A
// hero without an entry stays as he is. look calls this before it adds up the power.
static void strengthen(Hero& hero, const MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX& more) {
    for (const FriendLineupFate& fate : more.fates())
        if (fate.hero == hero.id) hero.SetFateLvl(fate.level);
    for (const FriendLineupSkin& skin : more.skins())
        if (skin.hero == hero.id) hero.SetHeroSkinAttrAdd(HeroBonus(skin.bonus).data());
    for (const FriendLineupProtector& protector : more.protectors()) {
        if (protector.hero != hero.id) continue;
        hero.SetProtectorLv(protector.level);
        hero.SetCampStarLv(protector.campStarLevel);
    }
}

static HeroTeamView look() {
    HeroTeamView view;
    const i64 user = HeroTeamFrame::m_pThis->GetFriend();
    const auto* team = GetPuzzlePlayer()->GetFrdLine(user);
    // Without a line-up for this friend the view stays empty.
    if (!team) return view;
    for (const FriendLineupHero& entry : team->heroes()) {
        Hero* hero = GameObjectManager::m_pThis->Create<Hero>(entry.baseId);
        // A hero that cannot be created is left out, and so is his power.
        if (!hero) continue;
        hero->id = entry.id;
        hero->SetExp(entry.exp);
        hero->SetSkillExp(entry.skillExp);
        hero->SetTalentID(entry.talent);
        hero->teamSlot = entry.place;
        if (const auto* more = GetPuzzlePlayer()->GetFrdLineEx(user)) strengthen(*hero, *more);
        // Stays 0 for a hero without a pet. If several pets name the same hero, the last one
        // counts.
        u16 pet = 0;
        for (const FriendLineupPet& its : team->pets())
            if (its.hero == entry.id) pet = its.baseId;
        view.members.push_back({hero, pet});
        view.power += hero->GetPower();
    }
    return view;
}

// Makes look the source of the team shown on the friend's tab.
static const HeroTeamMode s_friend(TabFriend, {.view = look});
