/*
 * Gives the game one object through which it reaches the platform, in three ways. Requests that
 * need no work of their own are static constants bound directly to android_ functions. Functions
 * of other platforms are NothingHere objects, so that shared game code can call them in the same
 * form. The rest are ordinary methods, which prepare a request, keep a little state or pass an
 * answer on to the game. Some requests, such as those for a GMail token or a translation, return
 * before their answer is there; it then comes in separately.
 */
#pragma once
#include "engine/Ref.h"
#include "platform/ApplicationLayer.h"

namespace engine {
// Declarations are enough for a reference or a member pointer in this header. Code that uses a
// node or a response has to include its full header.
class Node;
struct HttpResponse;
}  // namespace engine

// Both enums are only declared here, which the fixed type int makes possible: signatures can use
// them without their enumerators. The full definitions must name int as well, or they don't
// compile together with this header.
enum AdsScene : int;  // the placement of an advertising video, 1 to 26
enum ReportingType : int;

enum E_NotificationType {  // local notices, named after the object that they are about
    Notify_ProtectionEnds = 0,
    Notify_TroopsTrained = 100,
    Notify_SoldierUpgraded = 1000,
    Notify_HeroRevived = 2000,
    Notify_SpellUpgraded = 3000,
    Notify_BuildingFinished = 10000,
    Notify_StoreFull = 20000,
};

// A function of other platforms: here it does nothing and returns false, 0 or "".
template <class Result = void>
struct NothingHere {
    // Arguments of any type and number are accepted, but they are still evaluated, so side effects
    // in a call's arguments do happen. A bare braced list such as {1, 2} can't be passed, because
    // no type can be deduced from it.
    template <class... Arguments>
    Result operator()(const Arguments&...) const {
        // Value initialization makes the neutral result: false for bool, 0 for int, an empty
        // string. With void the expression is valid too, so one body serves all results.
        return Result();
    }
};

// Everything that the game asks of the platform: device facts, purchases, videos, tracking, push, voice, consent, web
// pages.
class PlatformImpl : public engine::Ref {
  public:
    static PlatformImpl* getInstance();
    // Defined in the .cpp, where engine/Node.h is included, because destroying m_mask may need the
    // whole of engine::Node, which is only declared here.
    ~PlatformImpl() override;

    // ---- device and edition
    static constexpr auto MobileInfo = android_MobileInfo;
    // Constants like this one are function pointers whose type follows the android_ function, so a
    // changed signature reaches the callers by itself. A pointer carries no default arguments:
    // every argument must be written at the call. An overloaded android_ function couldn't be
    // bound in this way, since `auto` wouldn't know which one to take.
    static constexpr auto MobileVersion = android_MobileVersion;
    static constexpr auto MobileKernelVersion = android_MobileKernelVersion;
    static constexpr auto GameVersion = android_GameVersion;
    static constexpr auto GetAppID = android_GetAppID;
    static constexpr auto GetAppPackageName = android_getAppPackageName;
    static constexpr auto GetAndroidId = android_GetAndroidId;
    static constexpr auto IsInstalled = android_IsInstalled;
    static constexpr auto GetCurrentMemory = android_getCurrentMemory;
    static constexpr auto setLanguage = android_setLanguage;
    static constexpr auto IsMultidexLanguage = android_IsMultidexLanguage;
    static constexpr auto IsAmazon = android_isAmazon;
    static constexpr auto ApkExpansionFileExist = android_ApkExpansionFileExist;
    static constexpr auto IsDownApkExpansion = android_isDownApkExpansion;
    static constexpr auto getWIFIState = android_getWIFIState;
    static constexpr auto isRUPackage = android_isRUPackage;
    static constexpr auto GetClientRegin = android_GetClientRegin;
    static constexpr auto isAboveAndroid15 = android_isAboveAndroid15;
    static constexpr auto getGoogleServiceState = android_getGoogleServiceState;
    static constexpr auto ExitGame = android_ExitGame;
    static constexpr auto SetGameState = android_SetGameState;
    static constexpr auto copyToClipboard = android_copyToClipboard;
    // Callers get false on each call and so take the path for ordinary screens. Being an object
    // with a templated call operator, it can be called like a function but not passed where a
    // function pointer is wanted.
    static constexpr NothingHere<bool> isIPoneX{};
    // A caller mustn't count on an effect: after removeDir the folder is still there, and
    // checkAndFreeMemory frees nothing.
    static constexpr NothingHere<> Invoker_Samsung_Task{}, checkAndFreeMemory{}, removeDir{};
    const std::string& GetMacAddressEx();  // the device's guest id, a secret of the account; may hold several ids
    int getSysLanguage();  // the game's number for the system's language; -1: the edition chooses the language itself
    void SetScreenOffset(int left, int right);
    void SetEditIMBOffset(int offset);

    // ---- accounts
    static constexpr auto GMailAccount = android_GMail;
    static constexpr auto BindAccount = android_BindAccount;
    static constexpr auto SwitchAccount = android_SwitchAccount;
    static constexpr auto IsDiffAccount = android_DiffAccount;
    static constexpr auto VKLogin = android_VKLogin;
    static constexpr auto VKIsLogin = android_vkIsLogin;
    static constexpr auto setAccessKey = android_setAccessKey;
    static constexpr auto bindKvoPassport = android_bindKvoPassport;
    static constexpr auto loginByKvoPassport = android_loginByKvoPassport;
    static constexpr auto onCreatIdByKvoPassport = android_onCreatIdByKvoPassport;
    static constexpr auto onKvoPassportCheckBind = android_onKvoPassportCheckBind;
    static constexpr auto onKvoCreateAppconfig = android_onKvoCreateAppconfig;
    static constexpr auto onKvoSDKFunctionInit = android_onKvoSDKFunctionInit;
    static constexpr auto checkKvoCompleteState = android_checkKvoCompleteState;
    static constexpr auto onKvoSDKDestroy = android_onKvoSDKDestroy;
    static constexpr auto onAccountDeletion = android_onAccountDeletion;
    static constexpr auto showQSRTicket = android_showQSRTicket;
    static constexpr auto IsInstallTambo = android_isInstallTB;
    static constexpr auto IsInstallPlox = android_isInstallPlox;
    static constexpr auto LaunchPlox = android_LaunchPlox;
    static constexpr auto LaunchTB = android_LaunchTB;
    // These calls leave no trace: Logout ends no session and SetKvoId keeps no id. Code that needs
    // such an effect here has to bring it about by other means.
    static constexpr NothingHere<> InitKvoId{}, SetKvoId{}, QuickCreate{}, Logout{}, ClearRegisterdKey{}, TamboLogin{};
    static constexpr NothingHere<> PloxLogin{}, SetAppleId{}, SetSendTokenUrl{}, SetZoneId{}, SetEnvirenment{};
    static constexpr NothingHere<> goBindGameCenter{}, onCheckBindGameCenter{}, BindMicrosoftAccount{};
    static constexpr NothingHere<> setIsFirstLogin{}, SetBattlePower{};
    // Both answer 0 on every call, so a caller must be able to go on with 0.
    static constexpr NothingHere<int> GetGameCenterId{}, IOS_AutoLogin{};
    // It has no link to setIsFirstLogin: after setIsFirstLogin(true) it still answers false,
    // because neither of the two keeps anything.
    static constexpr NothingHere<bool> getIsFirstLogin{};
    // KvoMetaConfigDecryptor doesn't hand back its input but an empty string, so its result can't
    // stand in for the text that was passed.
    static constexpr NothingHere<std::string> GetMicrosoftID{}, KvoMetaConfigDecryptor{};
    std::string GMailToken(const std::string& text);  // starts a request: the token comes later
    void SetUserDetails();
    void SetGameId(int game, const std::string& publicKey);
    void onLoginResultByThird(const std::string& account, const std::string& accessKey, int kind,
                              const std::string& mail);
    void onSetSSOToken(const std::string& token);
    void onKvoPassporBindResult(int state);
    // For the passport a check is treated like a binding and refreshes the settings frame too. For
    // Game Center the two differ: onCheckBindGameCenterResult only saves the state.
    void onCheckKvoPassportBindResult(int state) { onKvoPassporBindResult(state); }
    void onBindGameCenterResult(int state);
    void onCheckBindGameCenterResult(int state);
    void onKvoPassportShowTip();

    // ---- messages, reports and friends
    static constexpr auto InviteOldFriend = android_InviteOldFriend;
    static constexpr auto VKInviteFriend = android_VKInviteFriend;
    static constexpr auto VKFriendInvited = android_VKFriendInvited;
    static constexpr auto ShowBBS = android_ShowBBS;
    static constexpr NothingHere<> PloxShare{}, PloxShareWithPhoto{}, TamboShare{}, TamboShareWithPhoto{};
    static constexpr NothingHere<> PloxSendToGameFriend{}, TamboSendToGameFriend{}, ShareMessage{}, SetShareButton{};
    void InviteOldFriendCallback(bool invited);
    void onKvoPassportShowMsgTip(int textId, int number);  // -1: the text has no number
    void onShowClientMsg(int textId, const std::string& text);
    void onReportingInGame(const std::string& a, const std::string& b, const std::string& c, ReportingType kind,
                           const std::string& d);
    void onReportResult(int result, const std::string& text, bool close);
    void onSetQSRRedState(bool red);
    void onOfflineNotifyReceiver(const std::string& userId);

    // ---- tracking
    static constexpr NothingHere<> SetADX_ClientId{}, SetADX_BundleId{}, SetADX_Scheme{}, SetADXChannel{};
    static constexpr NothingHere<> SetChartboost_AppId{}, SetChartboost_AppSig{}, SetTapJoy_AppId{};
    static constexpr NothingHere<> SetTapJoy_SecretKey{}, SetFB_AppId{}, SetConversionId{}, SetConversionLabel{};
    static constexpr NothingHere<> SetConversionScreenName{}, SetAdwaysAppId{}, SetAdwaysAppKey{};
    void trackingEvent(const std::string& name, const std::string& value, int type);

    // ---- push, notices and voice
    static constexpr auto RegisterGCM = android_RegisterGCM;
    static constexpr auto IsRegisterGCM = android_IsRegisterGCM;
    static constexpr auto UnRegisterGCM = android_UnRegisterGCM;
    static constexpr auto RegGeTui = android_RegGeTui;
    static constexpr auto pushMessage = android_pushMessage;
    static constexpr auto checkPushOnlineState = android_checkPushOnlineState;
    static constexpr auto checkVoicePermission = android_checkVoicePermission;
    static constexpr auto Start_Record_Voice = android_StartRecordVoice;
    // The clip isn't the result of this call: after End_Record_Voice(0) it comes in by the native
    // method SendVoiceData. The end of a clip that is played is told by PlayVoiceEndCallback.
    static constexpr auto End_Record_Voice = android_EndRecordVoice;
    static constexpr auto Play_Voice = android_PlayVoice;
    static constexpr auto Play_VoiceFile = android_Play_VoiceFile;
    // Through this class no local notice is made, changed or removed, so the values of
    // E_NotificationType have no effect when they are passed to these functions.
    static constexpr NothingHere<> CreateNotification{}, DeleteNotification{}, ReFlashNotifications{};
    static constexpr NothingHere<> CheckNotifications{}, DoCreateNotification{}, DoDeleteNotification{};
    static constexpr NothingHere<> ClearNotification{}, NotificationOpen{};

    // ---- purchases
    static constexpr auto BuyItem = android_BuyItem;
    static constexpr auto BuyHalvoroItem = android_BuyHalvoroItem;
    static constexpr auto BuyItemThird = android_BuyItemThird;
    static constexpr auto SubscribeItem = android_SubscribeItem;
    static constexpr auto getCheckGoodsState = android_getCheckGoodsState;
    static constexpr auto getGPCurrencyPrice = android_getGPCurrencyPrice;
    static constexpr auto onShowPrimeMemberShip = android_onShowPrimeMemberShip;
    static constexpr auto SetIsThirdPaymentOpen = android_onSetIsThirdPaymentOpen;
    static constexpr NothingHere<> RestoreSubscribe{}, GetUnfulfilledConsumables{};
    // A callback handed to SetIOS_PayCallback is neither kept nor called, so nothing may wait for
    // it.
    static constexpr NothingHere<> RequestProductInfo_IOS{}, SetIOS_PayCallback{};
    void BuyItemEx(u32 product);
    void cantSubAndRefreshSubState();
    void onPrimeMemberShipState(bool a, bool b);

    // ---- videos and offer walls
    static constexpr auto loadVideoByAdsScene = android_loadVideobyAdsScene;
    static constexpr auto checkVideoLoad = android_checkVideoAlready;
    static constexpr auto onRewardedVideoAdShow = android_onRewardedVideoAdShow;
    // MyReqTapJoyPlacementVideoOffer calls this with the player's id as text and 1 for videos,
    // after checking the switches and the partner's status. A direct call goes past that check.
    static constexpr auto TapjoyLink = android_TapjoyLink;
    static constexpr auto TapcashOffer = android_TapcashOffer;
    static constexpr auto SupersonicOffer = android_SupersonicOffer;
    static constexpr auto AdxChannelInfo = android_AdxChannelInfo;
    static constexpr auto RegistSDKUid = android_RegistSDKUid;
    static constexpr NothingHere<> onVideoRequestResult{};
    // The answer is always false, so a step that depends on it is skipped.
    static constexpr NothingHere<bool> checkIsNeedShowUMP{};
    void onRewardedVideoAdShowFinished(int placement);
    void AdmobvideoClosed();
    int OnPlacementContentStatusCallback(int status);

    // ---- consent, agreements and permissions
    static constexpr auto checkAgreementsPendingSigningState = android_checkAgreementsPendingSigningState;
    static constexpr auto agreementDialogSignClick = android_agreementDialogSignClick;
    static constexpr auto agreementDialogSignClickOther = android_agreementDialogSignClickOther;
    static constexpr auto agreementDialogUpdateUserConsent = android_agreementDialogUpdateUserConsent;
    static constexpr auto signAfterLogin = android_signAfterLogin;
    static constexpr auto restoreAssignedAgreements = android_restoreAssignedAgreements;
    static constexpr auto checkIsPrivacyOptionsRequired = android_checkIsPrivacyOptionsRequired;
    static constexpr auto showPrivacyOptions = android_showPrivacyOptions;
    static constexpr auto checkCOPPAStatus = android_checkCOPPAStatus;
    static constexpr auto setCheckAsapState = android_setCheckAsapState;
    static constexpr auto setCheckEUProtocolState = android_setCheckEUProtocolState;
    static constexpr auto onShowGuardianVerification = android_onShowGuardianVerification;
    static constexpr auto hasPostNotificationsPermission = android_hasPostNotificationsPermission;
    static constexpr auto requestPostNotificationsPermission = android_onRequestPostNotificationsPermission;
    static constexpr auto setRequestPostNotificationsPermissionState =
        android_setRequestPostNotificationsPermissionState;
    void restoreAssignedAgreementsCallBack(int code, const std::string& text);
    void onEUProtocolResult(bool a, bool b);
    // The three flags go on to GuardianVerificationFrame in this order. As all are bool, two that
    // are swapped at a call still compile, so compare the order when changing either side.
    void onGuardianVerificationResult(bool required, bool verified, bool finished);
    // Four strings of one type, passed on in this order: a swapped title and content, or left and
    // right, would go unnoticed by the compiler.
    void showRequestPermissionDialog(const std::string& title, const std::string& content, const std::string& left,
                                     const std::string& right);

    // ---- web pages, loading mask and translation
    static constexpr auto BrowerToMarket = android_browserToMarket;
    static constexpr auto goAppRating = android_goRatingInApp;
    // Adds the player's id and the device's data to an address, as web pages expect them.
    std::string UrlAddParam(const std::string& address);
    void OpenGrowserSkip(const std::string& address, bool addParameters);  // opens the page inside the game if possible
    void BrowserToJump(const std::string& address, bool addParameters);    // "*": opens the page for reporting problems
    void ShowMask();
    void HideMask();
    void WebColosedNotice();
    void openLiveWebcast();
    // The translation comes back with `key` as a number.
    void translateMessage(const std::string& text, int language, const void* key);
    // The key is the pointer given to translateMessage, turned into a number; i64 is wide enough
    // for a 64-bit address. Use it as a mark to compare with the lines that still exist: by the
    // time the answer comes, the object behind it may be gone, so it mustn't be followed.
    void getTranslateResult(i64 key, const std::string& translation);
    // The address is held in memory only and has to be set again after each start. Until then
    // GetScoreURL returns an empty string.
    void SetScoreURL(const std::string& address) { m_scoreUrl = address; }
    std::string GetScoreURL() const { return m_scoreUrl; }

  private:
    void _completeAptoidePay(engine::HttpResponse& response);
    // An empty m_guestId makes GetMacAddressEx ask the device, so clearing it forces a new
    // request. References returned by that method point to this very string and see such a change.
    std::string m_guestId, m_scoreUrl;
    engine::Ptr<engine::Node> m_mask;  // kept after it was hidden
};

// Whether the page is on offer is told by IsHeroPropWebShowOpen: an address must be set, and the
// version number given with it must be this game's.
void GotoHeroPropWebShow();  // the web page about heroes' items
