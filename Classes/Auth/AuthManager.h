#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Director.h"
#include "engine/Handler.h"

namespace engine {
struct HttpResponse;
}
class AccountReply;
enum E_AlertType : int;

enum E_ThirdAccountBindType { Bind_Passport = 1, Bind_Google = 2, Bind_GameCenter = 3 };
enum E_BindState { Bind_None = 0, Bind_Current = 1, Bind_Other = 2 };  // Other: bound, but not the present login

using BindStates = std::map<E_ThirdAccountBindType, int>;
extern std::map<i64, BindStates> g_UserThirdBindAllState;  // of every user who ever signed in on this device

enum E_AccountOperation : i32 {
    Account_Idle = 0,
    Account_Binding = 1,
    Account_Changing = 2,
    Account_AuthorisationTip = 3,  // the next heartbeat shows it
    Account_ErrorTip = 4,          // likewise
};

// Gets, switches and binds the player's account with the maker's account service, before and beside the game.
class AuthManager : public engine::Ref {
  public:
    static inline Single<AuthManager> m_pThis;
    using Callback = engine::Handler<void()>;

    // ---- kept in the settings file, the access key in the platform's protected storage
    i64 m_accountId = 0;
    std::string m_accessKey;  // a secret; set it with SetAccessKey
    i32 m_accessKeyTime = 0;  // when it last changed
    bool m_bound = false;     // to an account of another service
    std::string m_mail, m_gameCenterId, m_deviceGuestId;
    std::string m_boundDeviceKeys;  // each after a comma
    std::string m_lostSignIn;       // a mail address or the passport; the device's guest plays in its place

    std::string m_ssoToken;  // a secret
    E_AccountOperation m_operation = Account_Idle;
    std::vector<std::string> m_unboundDeviceKeys;

    // ---- the account step of the login: nothing happens when there is an account already
    void RequestKVOIDByGuest(Callback done);
    void RequestKVOIDByIOS(Callback done);
    void RequestKvoIDByKvoPassport(Callback done) { RequestKVOIDByIOS(done); }
    void RequestKVOIDByVK(Callback done);
    void SetAccessKey(const std::string& key, bool keepTime);
    void SetSSOToken(const std::string& token) { m_ssoToken = token; }
    void _setKVOID(i64 account);
    std::string GetPublicKey() const;  // signs this edition's requests
    std::string GetBindToKvoByKey() const;

    // ---- changing to another account; it ends in a new login
    void LoginVK(const std::string& game, const std::string& platformKey, const std::string& platformId);
    void LoginByKVOID(const std::string& name, const std::string& password);
    void ChangeAccountByGMail(const std::string& mail, const std::string& token);
    void ChangeAccountByGuest(bool retry);
    void ChangeAccountByGameCenter(const std::string& id, int way);
    void ChangeGameCenterAccount(bool retry);
    void SetWayOfChangeGameCenter(int way) { m_changeWay = way; }
    void SwitchAccount(const std::string& url);
    void RespLoginResultByThird(const std::string& account, const std::string& accessKey, E_ThirdAccountBindType kind,
                                const std::string& mail);

    // ---- binding this account to another one
    void BindGMailAccount(const std::string& mail, const std::string& token);
    void GMailToken_CallBack(const std::string& token);  // for the bind or change under way
    void BindAccount(const std::string& url);
    void BindMicroSoftAccount();
    void BindGameCenterAccount(const std::string& id, bool alertOnFailure, bool skipIfBound);
    void BindKVOAccount(const std::string& name, const std::string& password);
    void ToBingKvoID();
    void CheckBindToKvoByKey();

    // ---- the operation under way
    void GMailImpowerTip() { m_operation = Account_AuthorisationTip; }
    void ShowErrorTip(const std::string& tip);
    void HearbeatBindAccount(float seconds);

    // ---- what the account is bound to
    void CheckBind(bool retry);
    void loadThirdAccountBindStateByLocalInfo();
    void saveThirdAccountBindState(E_ThirdAccountBindType kind, int state);  // Bind_Current: all others stop being it
    void setThirdAccountBindState(E_ThirdAccountBindType kind, int state);
    int getThirdAccountBindStateByType(E_ThirdAccountBindType kind) const;
    bool getAllThirdAccountBindState() const;  // whether any is bound
    void clearThirdAccountLoginState();
    void clearOtherUseIdThirdAccountLoginState();

    void CheckRealName(bool force);  // sets g_VnRealName in the end

  private:
    enum Retried { Guest_Login, GameCenter_Login, Guest_Change, GameCenter_Change, Bind_Check, RetriedCount };
    using Completion = void (AuthManager::*)(engine::HttpResponse&);

    void _send(const std::string& url, Completion done);
    bool _findAddress(Retried kind, bool retry);
    static std::string _now();  // the request time, in seconds
    void _sendGuestLogin(Completion done);
    void _sendGameCenterLogin(Completion done);

    bool _beginLogin(Callback done);
    bool _useStoredAccount();
    void _requestKvoID(bool retry);
    void _requestKvoIDByIOS(bool retry);
    void _url_kvo_id(engine::HttpResponse& response);
    void _url_kvo_id_IOS(engine::HttpResponse& response);
    void _finishLogin(const AccountReply& reply);
    void _showUnreachable(E_AlertType alert);
    void _registerForPush();
    void _announceNewAccount();

    bool _takeAccount(const AccountReply& reply);
    void _enterAgain();
    void _failToChange(int textId);
    void _completeChangeAccountByGuest(engine::HttpResponse& response);
    void _completeChangeAccountByVK(engine::HttpResponse& response);
    void _completeChangeByGameCenter(engine::HttpResponse& response);
    void _completeLoginByKVO(engine::HttpResponse& response);

    void _sendBind(const std::string& key, const char* service);
    void _setBound();
    void _completeBindAccount(engine::HttpResponse& response);
    void _completeBindGameCenterAccount(engine::HttpResponse& response);
    void _completeBindKVOAccount(engine::HttpResponse& response);
    void _completeCheckBind(engine::HttpResponse& response);
    void _saveBindStates();
    void _completeCheckRealName(engine::HttpResponse& response);

    void _begin(E_AccountOperation operation);
    void _showWaiting();
    static void _closeWaiting();
    static bool _tell(E_AlertType result);  // false: another alert wants its answer first

    static constexpr const char* KeepTime = "2592000";  // how many seconds an access key holds: thirty days
    static constexpr float DotInterval = 0.3f;

    Callback m_done;
    std::array<int, RetriedCount> m_tries{};  // addresses left for each kind of request
    BindStates m_bindStates;
    bool m_quietBind = false, m_alertOnFailedBind = true;
    int m_changeWay = 0;
    float m_dotTime = 0;  // until the next dot
    std::string m_dots, m_errorTip;
    std::string m_newMail;  // of the account that is being changed to
    engine::TimeStamp m_operationStart;
};
