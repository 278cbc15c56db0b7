/*
 * Shows the heroes in a competitor's teams, which are asked from the server at each Show. The form
 * opens with the name set and the teams blank, and Server_RespPvpLineUp draws the answer once it
 * comes. Both the blank and the real teams go through _fill.
 */
#include "Classes/UI/SeasonTournament/PvpTeamViewFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Net/NetCenter/BattleHero.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

void PvpTeamViewFrame::_setText() { TextId("Main.T", 174056); }

void PvpTeamViewFrame::Show(const MSG_REQUEST_PVP_PLAYER_LINE_UP& request, const MsgPVPPlayer* player) {
    constexpr int Unknown = 174100;
    // Stored before it is sent, because the answer is checked against it.
    m_request = request;
    Show(true);
    _fill({});
    const bool isPlayer = player && player->isKnown && player->kind != MsgPVPPlayer::Robot;
    Get<D_Label>("Main.Name")->SetBmpFont(isPlayer ? "" : "font_2.fnt");
    Text("Main.Name", player ? player->Name() : GetTextInfo(Unknown));
    RequestPvpLineUp(&m_request);
}

void PvpTeamViewFrame::Server_RespPvpLineUp(const MSG_RESP_PVP_PLAYER_LINE_UP& answer) {
    // An answer for a competitor viewed earlier can still arrive; these four fields tell it from
    // the one wanted now.
    const bool isAsked = answer.user == m_request.user && answer.division == m_request.division &&
                         answer.group == m_request.group && answer.position == m_request.position;
    if (IsShow() && !answer.result && isAsked) _fill(answer);
}

void PvpTeamViewFrame::_fill(const MSG_RESP_PVP_PLAYER_LINE_UP& answer) {
    for (size_t team = 0; team < answer.teams.size(); ++team) {
        size_t n = 0;
        for (D_Canvas* cell : CanvasesIn(Get<D_Canvas>(FormatText("Main.D%d", {int(team + 1)})))) {
            // The layout may have more cells than the team has places.
            if (n == answer.teams[team].size()) break;
            const MSG_PVP_HERO_SHOW_LINE line = answer.teams[team][n++];
            auto* head = cell->Get<D_HeroNewCanvas>("HeroNewCanvas");
            // A place is blank if the team is missing, if its baseId is 0, or if the static data
            // has no such hero.
            const bool isThere = answer.hasTeam[team] && line.baseId && StaticDB::GetHeroInfo(line.baseId);
            head->setVisible(isThere);
            if (!isThere) continue;
            // The head cell takes a Hero, so a temporary one is made from a battle record that
            // holds just the fields known here.
            MSG_BATTLE_HERO_INFO record{};
            record.baseId = line.baseId;
            record.talent = line.talent;
            record.topLevel = line.topLevel;
            record.level = line.level;
            Hero* hero = BattleHeroToHero(record);
            head->SetHero(hero);
            head->ShowTalent(true);
            head->GetHeroData().hero = nullptr;  // the cell only draws the hero, who is deleted below
            GameObjectManager::m_pThis->DestoryObject(hero);
        }
    }
}
