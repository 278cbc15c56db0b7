#pragma once
#include "Classes/Logic/GameState.h"
#include "Classes/Logic/Single.h"
#include "engine/Handler.h"
#include "engine/Ref.h"

class GameObject;
class PlayerBase;
union MSG_CLIENT_LOGINTOLRESP;

namespace engine {
struct HttpResponse;
}
namespace tinyxml2 {
class XMLDocument;
class XMLElement;
}  // namespace tinyxml2

enum E_ConSrvStep : u32 { ConSrv_Idle, ConSrv_LoginServer, ConSrv_GameServer };

// The loading steps between the login and the home city.
enum E_LoadSetup : u32 {
    Load_Screens = 2,
    Load_HomeMap = 3,
    Load_Tables = 4,
    Load_Buildings = 6,
    Load_Soldiers = 7,
    Load_RealName = 8,
    Load_SdkState = 9,
    Load_Guardian = 10,
    Load_End = 11,
};

// Leads the client from its start through login and loading into the game's states.
class GameLogic : public engine::Ref {
  public:
    static inline Single<GameLogic> m_pThis;
    GameLogic();

    // ---- start-up, language, exit
    bool DoInit(bool all);  // one stage, or as many as don't have to wait
    bool IsInitFinished() const { return m_initFinished; }
    void Velkit_Inited();
    void LangChange(char language);
    void Exit();

    // ---- game state
    bool SetGameState(E_Game_State state);
    E_Game_State GetState() const { return m_state; }
    PlayerBase* GetBattlePlayer();  // who holds the opposing side in the present state
    void ReloadGame();              // back to the login state; connecting again is the caller's business
    void PushNodeObjectCache(GameObject* object);

    // ---- login
    void RequestKvoIDByGuest();
    void RequestKvoIDByIOS();
    void RequestKvoIDByKVOPassport();
    void RequestKvoIDByVK();
    void DirectLogin(const char* accountId, const char* accessKey, bool bound);
    void SetConSrvStep(E_ConSrvStep step, bool forgetServers);
    E_ConSrvStep GetConSrvStep() const { return m_conSrvStep; }
    void ConnectLoginSrv(bool = false);
    void ConnectGameSrv();
    void RespClientLogin(MSG_CLIENT_LOGINTOLRESP* message);
    void CheckAgreementsEnd();  // the login goes on

    // ---- loading
    using LoadStep = engine::Handler<bool(int& progress)>;  // true: done
    void RegisterLoad(E_LoadSetup step, LoadStep run, int total);
    bool LoadGame();  // one slice; true once the home city has been entered

    // ---- configuration and services
    bool LoadConfigFile();
    void AddConfigUrl(const char* url);
    void CheckShopInfoInfo();

    // ---- consent
    void SetAgreementSigningStatus(int state, int dialogKind, const std::array<std::string, 8>& texts);
    void SetIsShowDialogEuInEnter(bool shown) { m_consentShown = shown; }
    bool GetIsShowDialogEuInEnter() const { return m_consentShown; }
    void SetIsSelectSkipUpdate(bool skip) { m_skipUpdate = skip; }
    void ShowDiffAccountFrame(u8 kind);
    void SetVecCMPAgree(const std::string& purpose);
    void SetVecCMPDisAgree(const std::string& purpose);
    void CleanVecCMPAgreeAndDisAgree();

  private:
    bool m_initFinished = false, m_consentShown = false, m_skipUpdate = false;
    E_Game_State m_state = State_None;
    E_ConSrvStep m_conSrvStep = ConSrv_Idle;
};
