#pragma once
#include "Classes/Net/NetCenter/HolyFireHandler.h"
#include "Classes/UI/Common/BaseFrame.h"

class Building;
class Hero;

enum E_FireEidtFrameType : int { FireEdit_Own, FireEdit_Members, FireEdit_Other, FireEdit_Copy };

// The city that defends the user's fires, with heroes at their posts. He can look at those of his allies, and take one
// over.
class HolyFireSecondVistFrame : public BaseFrame {
  public:
    static inline Single<HolyFireSecondVistFrame> m_pThis;
    HolyFireSecondVistFrame() : BaseFrame("HolyFireSecondVist.xml") {}
    void Leave();  // what has moved is saved
    void RefreshFrame(E_FireEidtFrameType panel);
    void SetSelBuilding(Building* building);  // null: none
    void CopyUpdate();                        // he is sure

    int GetUserSkinID(i64 user);                   // of the ground that a member's city stands on; 0: the usual one
    void ResetData(i64 owner);                     // the heroes of a layout, before its posts are built
    void RefreshBindHeroBase();                    // they take their posts again, once these have been arranged anew
    void RefreshBuildHeroPos(Building* building);  // one has moved: its hero comes along

    // ---- posts
    std::vector<Hero*> GetHeroes();  // who could serve, and those of allies
    // 0: he can; from 1 on the reasons why he can't.
    int IsCanFightHero(const Hero* hero, int mark, int posted);
    int IsCanFightAllyHero(int posted);
    i64 GetBattleHerosAtk();  // these two: what all who are posted lend to each building
    i64 GetBattleHerosHp();
    void RequBindHeroInBuild(const Building* building, int hero);

    void Server_RespBattleBuildInfo(const MSG_RESP_BATTLE_BUILDINFO* message);
    void Server_RespFlameHeroInfo(const MSG_RESP_FLAME_HERO_INFO* message);
    void RespSetHeroInBuild(const MSG_RESP_FLAME_SETHEROBASE* message);

  private:
    void _initUI() override;
    void _initData() override;
    void _takeMembers(const MSG_RESP_FLAME_GUILD_MEMBER_INFO* part);
    void _refershAllianList();
    void _setNameAndFireNum();
    void _ask(i64 owner, E_FlameLayout kind);
    void _showOwn();
    std::vector<Building*> _posts();

    i64 m_owner = 0, m_source = 0, m_awaited = 0;  // of the shown layout; of the one to take over; of the next one
    Building* m_selected = nullptr;
    std::vector<MsgFlameGuildMemberInfo> m_members;
    std::map<i64, std::vector<MSG_BATTLE_HERO_INFO>> m_postHeroes;  // of others
};
