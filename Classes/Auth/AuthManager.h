#pragma once
#include "Classes/Auth/KvoUms.h"
#include "Classes/Logic/Single.h"
#include "engine/Director.h"
#include "engine/Handler.h"

namespace engine {
struct HttpResponse;
}

enum E_ThirdAccountBindType { Bind_Passport = 1, Bind_Google = 2, Bind_GameCenter = 3 };
enum E_BindState { Bind_None = 0, Bind_Current = 1, Bind_Other = 2 };  // Other: bound, but not the present login

using BindStates = std::map<E_ThirdAccountBindType, int>;
extern std::map<i64, BindStates> g_UserThirdBindAllState;  // of every user who ever signed in on this device

enum E_AccountOperation : i32 {
    Account_Idle = 0,
    Account_Binding = 1,
    Account_Switching = 2,
    Account_AuthorisationTip = 3,  // the next heartbeat shows it
    Account_ErrorTip = 4,          // likewise
};

// Gets, switches and binds the player's account with the maker's account service, before and beside the game.
class AuthManager : public engine::Ref {
  public:
    static inline Single<AuthManager> m_pThis;
    using Callback = engine::Handler<void()>;

    // ---- kept in the settings file
    i64 m_accountId = 0;
    std::string m_accessKey;  // a secret: set it with SetAccessKey
    i32 m_accessKeyTime = 0;  // when it last changed
    bool m_bound = false;     // to an account of another service
    std::string m_mail, m_gameCenterId, m_boundDeviceKeys, m_deviceGuestId;

    std::string m_ssoToken;  // a secret
    E_AccountOperation m_operation = Account_Idle;
    std::string m_errorTip;

    // ---- the account step of the login
    void RequestKVOIDByGuest(Callback done);
    void RequestKVOIDByIOS(Callback done);
    void RequestKvoIDByKvoPassport(Callback done) { RequestKVOIDByIOS(done); }
    void RequestKVOIDByVK(Callback done);
    void SetAccessKey(const std::string& key, bool keepTime);
    void SetSSOToken(const std::string& token) { m_ssoToken = token; }
    void _setKVOID(i64 account);
    std::string GetPublicKey() const;  // signs this edition's requests
    std::string GetBindToKvoByKey() const;

    // ---- switching to another account
    void LoginVK(const std::string& game, const std::string& platformKey, const std::string& platformId);
    void LoginByKVOID(const std::string& name, const std::string& password);
    void ChangeAccountByGMail(const std::string& mail, const std::string& token);
    void ChangeAccountByGuest(bool retry);
    void ChangeAccountByGameCenter(const std::string& id, int way);
    void ChangeGameCenterAccount(bool retry);
    void SetWayOfChangeGameCenter(int way) { m_switchWay = way; }
    void SwitchAccount(const std::string& url);
    void RespLoginResultByThird(const std::string& account, const std::string& accessKey, E_ThirdAccountBindType kind,
                                const std::string& mail);

    // ---- binding this account to another one
    void BindGMailAccount(const std::string& mail, const std::string& token);
    void GMailToken_CallBack(const std::string& token);  // for the bind or switch under way
    void BindAccount(const std::string& url);
    void BindMicroSoftAccount();
    void BindGameCenterAccount(const std::string& id, bool alertOnFailure, bool skipIfBound);
    void BindKVOAccount(const std::string& name, const std::string& password);
    void ToBingKvoID(int value);
    void CheckBindToKvoByKey();

    // ---- the operation under way
    void GMailImpowerTip() { m_operation = Account_AuthorisationTip; }
    void HearbeatBindAccount(float seconds);

    // ---- what the account is bound to
    void CheckBind(bool retry);
    void loadThirdAccountBindStateByLocalInfo();
    void saveThirdAccountBindState(E_ThirdAccountBindType kind, int state);  // Bind_Current: all others stop being it
    void setThirdAccountBindState(E_ThirdAccountBindType kind, int state);
    int getThirdAccountBindStateByType(E_ThirdAccountBindType kind) const;
    bool getAllThirdAccountBindState() const;
    void clearThirdAccountLoginState();
    void clearOtherUseIdThirdAccountLoginState();

    void CheckRealName(bool afterWebPage);

  private:
    int m_switchWay = 0;
};
