#pragma once
#include "Classes/Logic/Game/GameState.h"
#include "Classes/Logic/Tools/Single.h"
#include "engine/Director.h"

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

constexpr const char* Purpose_Analytics = "GOOGLE_ANALYTICS_SDK";  // the purpose that the player agrees to or refuses

// The texts of the consent screen, as the platform layer supplies them.
struct ConsentTexts {
    std::string refuse, acceptAll, sign, more, save, options, agreementLabels, title, content;
};

// Leads the client from its start through login and loading into the game's states.
class GameLogic : public engine::Ref {
  public:
    static inline Single<GameLogic> m_pThis;
    GameLogic();

    // ---- start-up, language, exit
    void DoInit(bool all);  // all: runs as many stages as don't have to wait; otherwise one
    bool IsInitFinished() const { return m_initFinished; }
    void Velkit_Inited();
    void LangChange(u8 language);
    void Exit();

    // ---- game state
    bool SetGameState(E_Game_State state);
    E_Game_State GetState() const { return m_state; }
    E_Game_State GetPreviousState() const { return m_previousState; }
    PlayerBase* GetBattlePlayer();                 // the player who holds the opposing side in the present state
    void ReloadGame();                             // back to the login state; the caller has to connect again
    void PushNodeObjectCache(GameObject* object);  // destroyed on the way to the home city or the Domain

    // ---- login
    void RequestKvoIDByGuest();
    void RequestKvoIDByIOS();
    void RequestKvoIDByKVOPassport();
    void RequestKvoIDByVK();
    void DirectLogin(const std::string& accountId, const std::string& accessKey, bool bound);
    void SetConSrvStep(E_ConSrvStep step, bool forgetServers);
    void ConnectLoginSrv();
    void ConnectGameSrv();
    void RespClientLogin(MSG_CLIENT_LOGINTOLRESP* message);
    void CheckAgreementsEnd();  // continues the login

    // ---- loading
    using LoadStep = engine::Handler<bool(int& progress)>;  // true: done
    void RegisterLoad(E_LoadSetup step, LoadStep run, int total);
    bool LoadGame();  // runs one slice; true once the home city has been entered

    // ---- what the operators publish
    bool LoadConfigFile();
    void CheckShopInfoInfo();
    void RequestAppPromotion(const std::string& url);

    // ---- consent
    void SetAgreementSigningStatus(int state, int dialogKind, const std::array<std::string, 8>& texts);
    void SetIsSelectSkipUpdate(bool skip) { m_skipUpdate = skip; }
    void ShowDiffAccountFrame(u8 kind);
    ConsentTexts& GetConsentTexts() { return m_consentTexts; }
    void SetVecCMPAgree(const std::string& purpose);
    void SetVecCMPDisAgree(const std::string& purpose);
    void CleanVecCMPAgreeAndDisAgree();
    bool GetProtocolIsSelect(const std::string& purpose) const;
    std::optional<bool> GetTrackingConsent() const;  // none: the player hasn't answered yet
    std::string GetCMPProtocolAgrees() const;
    std::string GetCMPProtocolDisagrees() const;

  private:
    using Completion = void (GameLogic::*)(engine::HttpResponse& response);
    struct Server {
        std::string host;
        int port;
    };
    struct Loading {
        E_LoadSetup step;
        LoadStep run;
        int progress, total;
    };

    bool _runInitStage();
    bool _isExpansionLoading();

    bool _enterState(E_Game_State state);
    bool _settleState(E_Game_State state);
    bool _settleHomeCity();
    void _nodeObjectCacheClear();

    void _finishRequestKVOID();
    void _connectNextLoginSrv();
    void _failToConnect(int tipId);

    void _initLoad();
    bool _finishLoading();
    void _showLoadProgress(float percent);
    bool _load_StaticDB(int& progress);
    bool _load_CheckKVOSDKState(int&);
    bool _load_CheckGuardianVerification(int&);
    bool _load_UI(int& progress);
    bool _load_Check(int&);

    bool _LoadConfigFile(const char* name);
    std::array<std::string, 3> _useTestServices();
    void _get(const std::string& url, Completion done);
    void _requestSrvInfo();
    void _urlComplete(engine::HttpResponse& response);
    void _loadServerConfigCache();
    bool _loadServerConfig(const tinyxml2::XMLDocument* document);  // false: rejected
    void _readLoginServers(const tinyxml2::XMLElement& section);
    void _requestConfigInfo();
    void _completeActivityInfo(engine::HttpResponse& response);
    void _completeActivityInfoEx(engine::HttpResponse& response);
    void _completeShopInfo(engine::HttpResponse& response);
    void _completeAppPromotion(engine::HttpResponse& response);

    bool m_initFinished = false, m_expansionLoading = false;
    int m_initStage = 0;

    E_Game_State m_state = State_None, m_previousState = State_None;
    bool m_showsState = false;  // the state's screens are just being opened
    std::vector<GameObject*> m_nodeObjects;
    bool m_testConfiguration = false;

    E_ConSrvStep m_conSrvStep = ConSrv_Idle;
    std::vector<Server> m_loginServers;
    std::optional<size_t> m_lastLoginServer;
    std::vector<std::string> m_configUrls;
    size_t m_configAttempts = 0;
    std::string m_configHeader, m_configTrailer;
    engine::TimeStamp m_activityRequestTime, m_shopRequestTime;

    std::deque<Loading> m_loadSteps;
    bool m_loadStarted = false;
    float m_loadProgress = 0;  // of 100

    bool m_consentSettled = false, m_skipUpdate = false;
    ConsentTexts m_consentTexts;
    std::vector<std::string> m_agreed, m_refused;  // purposes of the consent
};
