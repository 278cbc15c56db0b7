// What the game asks of the application layer: the static methods of com/InvokeHelper. One line gives the wrapper's
// name, the Java method's name and, by its types, the Java signature.
//
// The game calls them on the thread that draws, and waits: dialogs open beside it, and what takes long is answered
// later, by the entry that an arrow names (platform/NativeEntries.h). A method that the class lacks is no error: the
// log names it once, and the call returns false, 0 or "". But nobody plays without getMacAddressEx and
// checkKvoCompleteState, and nobody leaves without ExitGame. Without setAccessKey and getKey each start forgets a
// sign-in by passport or Google, and without GetGameVersion every announced update counts as missing.
#pragma once
#include <span>
#include <variant>

#include "engine/Log.h"
#include "engine/Std.h"

using JavaArgument = std::variant<int, bool, float, std::string_view, std::span<const u8>>;
using JavaResult = std::variant<std::monostate, int, bool, std::string>;  // monostate: void

// The kind of `result` decides the method's return type. False: there is no such method.
bool callJava(const char* method, std::span<const JavaArgument> arguments, JavaResult& result);

// For tests: answers the calls in place of the virtual machine.
using ApplicationLayer = std::function<decltype(callJava)>;
void setApplicationLayer(ApplicationLayer layer);

template <class Signature>
struct JavaMethod;

template <class Result, class... Arguments>
struct JavaMethod<Result(Arguments...)> {
    const char* name;

    std::optional<Result> callIfPresent(const Arguments&... arguments) const {
        JavaResult result(Result{});
        if (!callJava(name, std::array<JavaArgument, sizeof...(Arguments)>{arguments...}, result)) return {};
        return std::get<Result>(result);
    }
    Result operator()(const Arguments&... arguments) const { return callIfPresent(arguments...).value_or(Result{}); }
};

template <class... Arguments>
struct JavaMethod<void(Arguments...)> {
    const char* name;
    const char* note = nullptr;  // logged after the call

    bool callIfPresent(const Arguments&... arguments) const {  // false: there is no such method, or it failed
        JavaResult nothing;
        return callJava(name, std::array<JavaArgument, sizeof...(Arguments)>{arguments...}, nothing);
    }
    void operator()(const Arguments&... arguments) const {
        callIfPresent(arguments...);
        if (note) engine::log("%s", note);
    }
};

// clang-format off

// ---- device, application and system
constexpr JavaMethod<std::string()> android_GetDeviceID{"getDeviceID"};
constexpr JavaMethod<std::string()> android_GetMacAddress{"getMacAddress"};
constexpr JavaMethod<std::string()> android_GetMacAddressEx{"getMacAddressEx"};  // a guest's id: always the same, and a secret
constexpr JavaMethod<std::string()> android_GetGuestID{"getGuest"};
constexpr JavaMethod<std::string()> android_GetKey{"getKey"};  // what setAccessKey has stored
constexpr JavaMethod<std::string()> android_MobileInfo{"MobileInfo"};  // "Maker Model"
constexpr JavaMethod<std::string()> android_MobileVersion{"getMobileVersion"};  // the system's version
constexpr JavaMethod<int()> android_MobileKernelVersion{"MobileKernelVersion"};
constexpr JavaMethod<std::string()> android_GameVersion{"GetGameVersion"};  // "1.0.0"; the server may ask for a newer one
constexpr JavaMethod<std::string()> android_getAppPackageName{"getAppPackageName"};
constexpr JavaMethod<std::string()> android_GetAppID{"GetAppID"};
constexpr JavaMethod<std::string()> android_GetAndroidId{"GetAndroidId"};  // for partners who count installations
constexpr JavaMethod<bool(std::string)> android_IsInstalled{"AppIsInstalled"};  // a package's name
constexpr JavaMethod<int()> android_getCurrentMemory{"getCurrentMemory"};  // KB; an old system with less than 1 GB draws fewer effects
constexpr JavaMethod<std::string()> android_getSysLanguage{"getSysLanguage"};  // "en"; Indonesian is "in"
constexpr JavaMethod<void(int)> android_setLanguage{"setLanguage"};  // the player's choice, an Id in font/lang.xml
constexpr JavaMethod<bool()> android_IsMultidexLanguage{"IsMultidexLanguage"};  // true: the game begins in the system's language
constexpr JavaMethod<bool()> android_isAmazon{"IsAmazon"};  // true: likewise, and without some partners
constexpr JavaMethod<void(int)> android_ApkExpansionFileExist{"IsExpansionFilesExisted"};  // 1: the content is missing, look again
constexpr JavaMethod<bool()> android_isDownApkExpansion{"IsDownApkExpansion"};  // true: the game waits for its content
constexpr JavaMethod<bool()> android_getWIFIState{"getWIFIState"};  // true: large packs are fetched without a question
constexpr JavaMethod<bool()> android_isRUPackage{"isRUPackage"};  // true: other ways to pay, if the region is "RU"
constexpr JavaMethod<std::string()> android_GetClientRegin{"getClientRegin"};  // "US"
constexpr JavaMethod<bool()> android_isAboveAndroid15{"isAboveAndroid15"};  // true: SetScreenOffset counts
constexpr JavaMethod<bool()> android_getGoogleServiceState{"getGoogleServiceState"};  // false: such accounts can't be bound
constexpr JavaMethod<void()> android_InvokerSamsungTask{"InvokerSamsungTask"};
constexpr JavaMethod<void()> android_ExitGame{"ExitGame"};  // all is saved: end the process
constexpr JavaMethod<void(int)> android_SetGameState{"onGameStatusChange"};
constexpr JavaMethod<void(std::string)> android_copyToClipboard{"copyToClipboard"};

// ---- store and payment. The receipt goes to the operators' payment service, and the game server tells the game.
constexpr JavaMethod<void(std::string, std::string)> android_BuyItem{"buyItem"};  // product, user; or a payment page, "-1"
constexpr JavaMethod<void(std::string, std::string, int)> android_BuyHalvoroItem{"buyItem"};
constexpr JavaMethod<void(std::string)> android_BuyItemThird{"buyItemThird"};  // access key
constexpr JavaMethod<void(std::string, std::string)> android_SubscribeItem{"SubscribeItem"};  // product, user -> onAlreadytSubscribe
constexpr JavaMethod<std::string(int)> android_getGPCurrencyPrice{"getGPCurrencyPrice"};  // product; "": the game's own price
constexpr JavaMethod<bool()> android_getCheckGoodsState{"getCheckGoodsState"};  // true: buyItem sells, false: buyItemThird
constexpr JavaMethod<void(bool)> android_onSetIsThirdPaymentOpen{"onSetIsThirdPaymentOpen"};  // whether operators offer other payments
constexpr JavaMethod<void()> android_onShowPrimeMemberShip{"onShowPrimeMemberShip"};  // -> onPrimeMemberShipState

// ---- accounts and logins
constexpr JavaMethod<void(bool)> android_GMail{"getGmail"};  // true: bind, false: change -> GMailAccountName
constexpr JavaMethod<void(std::string)> android_GMailToken{"getToken"};
constexpr JavaMethod<void()> android_BindAccount{"bindingAccount"};
constexpr JavaMethod<void()> android_SwitchAccount{"cutoverAccount"};
constexpr JavaMethod<int()> android_DiffAccount{"isDiffAccount"};
constexpr JavaMethod<void()> android_Cancellation{"Cancellation"};
constexpr JavaMethod<void()> android_TamboLogin{"TamboLogin"};
constexpr JavaMethod<void()> android_PloxLogin{"PloxLogin"};
constexpr JavaMethod<void()> android_LaunchPlox{"ToPloxLogin"};
constexpr JavaMethod<void()> android_LaunchTB{"ToTbLogin"};
constexpr JavaMethod<bool()> android_isInstallTB{"isInstallTB"};
constexpr JavaMethod<bool()> android_isInstallPlox{"isInstallPlox"};
constexpr JavaMethod<void()> android_VKLogin{"VKSDKLogin"};  // -> onVKLoginBack
constexpr JavaMethod<bool()> android_vkIsLogin{"IsVkLogin"};
constexpr JavaMethod<void(std::string)> android_setAccessKey{"setAccessKey"};  // for protected storage; "": forget it
constexpr JavaMethod<void(int)> android_setGameId{"setGameId"};  // the edition
constexpr JavaMethod<void(int, std::string)> android_bindKvoPassport{"bindKvoPassport"};  // user, access key -> onKvoPassporBindResult
constexpr JavaMethod<void(int)> android_loginByKvoPassport{"loginByKvoPassport"};  // user -> onLoginResultByThird, onKvoPassportShowTip
constexpr JavaMethod<void()> android_onCreatIdByKvoPassport{"onCreatIdByKvoPassport"};  // -> onLoginResultByThird
constexpr JavaMethod<void(int, std::string, bool)> android_onKvoPassportCheckBind{"onKvoPassportCheckBind"};  // user, access key, is bound
constexpr JavaMethod<void(std::string, std::string)> android_onKvoCreateAppconfig{"onKvoCreateAppconfig"};  // the server's configuration
constexpr JavaMethod<void(std::string, std::string)> android_onKvoSDKFunctionInit{"onKvoSDKFunctionInit"};  // user, access key
constexpr JavaMethod<bool()> android_checkKvoCompleteState{"checkKvoCompleteState"};  // false: the loading waits for the account SDK
constexpr JavaMethod<void()> android_onKvoSDKDestroy{"onKvoSDKDestroy"};  // the player logs out
constexpr JavaMethod<std::string(std::string)> android_KvoMetaConfigDecryptor{"GetMetaConfigDecryptor"};
constexpr JavaMethod<void(std::string, std::string)> android_SetUserDetails{"setUserDetails"};  // user, access key
constexpr JavaMethod<void()> android_onAccountDeletion{"onAccountDeletion"};
constexpr JavaMethod<void()> android_showQSRTicket{"showQSRTicket"};  // the support's letters -> onSetQSRRedState

// ---- sharing, invitations and community
constexpr JavaMethod<void(std::string, std::string, std::string)> android_PloxShare{"PloxShare"};
constexpr JavaMethod<void(std::string)> android_PloxShareWithPhoto{"PloxShareWithPhoto"};
constexpr JavaMethod<void(std::string, std::string, std::string)> android_TamboShare{"TamboShare"};
constexpr JavaMethod<void(std::string)> android_TamboShareWithPhoto{"TamboShareWithPhoto"};
constexpr JavaMethod<void(std::string, std::string)> android_InviteFriend{"onInviteClicked"};
constexpr JavaMethod<void(std::string, std::string)> android_InviteOldFriend{"onInviteOldClicked"};  // "", what to say -> onInviteFriendCallBack
constexpr JavaMethod<void()> android_VKInviteFriend{"VKSDKInviteFriend"};  // -> onVKInviteFriendBack
constexpr JavaMethod<void(int)> android_VKFriendInvited{"VKSDKFriendInvited"};  // the friend
constexpr JavaMethod<bool()> android_ShowBBS{"showBBS"};  // the players' forum
constexpr JavaMethod<void(std::string, int, std::string)> android_openLiveWebcast{"openLiveWebcast"};  // user, language, name

// ---- push and notifications
constexpr JavaMethod<void(std::string)> android_RegisterGCM{"RegisterGCM"};  // user
constexpr JavaMethod<bool()> android_IsRegisterGCM{"IsRegisterGCM"};
constexpr JavaMethod<void()> android_UnRegisterGCM{"UnRegisterGCM"};
constexpr JavaMethod<void(std::string)> android_RegGeTui{"regGeTui"};  // user, in Chinese
constexpr JavaMethod<void(std::string, int)> android_pushMessage{"pushMessage"};  // text, kind
constexpr JavaMethod<void(std::string, int)> android_checkPushOnlineState{"checkPushOnlineState"};  // text, its id
constexpr JavaMethod<void()> android_onRequestPostNotificationsPermission{"onRequestPostNotificationsPermission"};  // -> onShowRequestPermissionDialog
constexpr JavaMethod<void(bool)> android_setRequestPostNotificationsPermissionState{"setRequestPostNotificationsPermissionState"};  // the answer
constexpr JavaMethod<bool()> android_hasPostNotificationsPermission{"hasPostNotificationsPermission"};

// ---- advertising, offer walls and videos
constexpr JavaMethod<void(std::string, int)> android_onRewardedVideoAdShow{"onRewardedVideoAdShow"};  // user, placement -> ...ShowFinished, ...Close
constexpr JavaMethod<void(int)> android_loadVideobyAdsScene{"loadVideobyAdsScene"};  // placement: its video is needed soon
constexpr JavaMethod<bool(int)> android_checkVideoAlready{"checkVideoAlready"};  // placement; false: the game waits for 3 seconds
constexpr JavaMethod<void(std::string, int)> android_TapjoyLink{"tapjoyLink"};  // user, 1: a video, 0: all offers -> onPlacementContentStatus
constexpr JavaMethod<void(std::string)> android_TapcashOffer{"TapcashOffer"};
constexpr JavaMethod<void(std::string)> android_SupersonicOffer{"SupersonicOffer"};
constexpr JavaMethod<void(int)> android_AdxChannelInfo{"SubmitAdxChannelInfo"};  // user
constexpr JavaMethod<void(int)> android_RegistSDKUid{"registerSDKUid"};  // user

// ---- tracking
constexpr JavaMethod<void(int, float, std::string)> android_TrackingFBEvent{"trackingFBEvent"};  // milestone, sum, facts
constexpr JavaMethod<void(std::string, std::string)> android_trackingFBCPEEvent{"trackingFBCPEEvent"};  // event, facts
constexpr JavaMethod<void(std::string, std::string)> android_TrackingAFEvent{"trackingAFEvent"};  // event, facts
constexpr JavaMethod<void(std::string, std::string)> android_TrackingECEvent{"trackingECEvent"};  // event, facts

// ---- consent, privacy and agreements
constexpr JavaMethod<void(bool)> android_setCheckAsapState{"setCheckAsapState"};  // a guardian is needed -> onGuardianVerificationResult
constexpr JavaMethod<void(bool)> android_setCheckEUProtocolState{"setCheckEUProtocolState"};  // -> onEUProtocolResult
constexpr JavaMethod<bool()> android_checkIsPrivacyOptionsRequired{"checkIsPrivacyOptionsRequired"};
constexpr JavaMethod<void()> android_showPrivacyOptions{"showPrivacyOptions"};
constexpr JavaMethod<void()> android_checkAgreementsPendingSigningState{"checkAgreementsPendingSigningState"};  // -> SetAgreementSigningStatus
constexpr JavaMethod<void(std::string, std::string)> android_agreementDialogSignClick{"agreementDialogSignClick"};  // allowed, refused purposes
constexpr JavaMethod<void()> android_agreementDialogSignClickOther{"agreementDialogSignClickOther"};  // he agrees to the notice
constexpr JavaMethod<void()> android_signAfterLogin{"signAfterLogin"};  // send what he signed before
constexpr JavaMethod<void()> android_restoreAssignedAgreements{"restoreAssignedAgreements"};  // -> SetIsShowAgreementDialogEU
constexpr JavaMethod<void(std::string, std::string)> android_agreementDialogUpdateUserConsent{"agreementDialogUpdateUserConsent"};  // -> ...CallBack
constexpr JavaMethod<void()> android_checkCOPPAStatus{"checkCOPPAStatus"};  // in editions for children
constexpr JavaMethod<void()> android_onShowGuardianVerification{"onShowGuardianVerification"};  // -> onGuardianVerificationResult

// ---- voice
constexpr JavaMethod<void()> android_checkVoicePermission{"checkVoicePermission"};  // ask for the microphone, if need be
constexpr JavaMethod<void()> android_StartRecordVoice{"StartRecordVoice", "Invoker Java StartRecordMethod()"};  // -> PassVolume
constexpr JavaMethod<void(int)> android_EndRecordVoice{"EndRecordVoice", "Invoker Java EndRecordMethod()"};  // 0: -> SendVoiceData, 1: drop it
constexpr JavaMethod<void(std::vector<u8>, int)> android_PlayVoice{"PlayVoice", "Invoker Java PlayVoiceMethod()"};
constexpr JavaMethod<void(std::string)> android_Play_VoiceFile{"PlayLocalVoiceFile", "Invoker Java PlayVoiceMethod()"};  // path -> PlayVoiceEndCallback

// ---- browser, store page, rating, reports and translation
constexpr JavaMethod<void(std::string)> android_BrowserToJump{"browserToJump"};  // address
constexpr JavaMethod<void(std::string)> android_browserToMarket{"browserToGoogleMarket"};  // the game's page in the store
constexpr JavaMethod<void()> android_goRatingInApp{"goRatingInApp"};  // stars for the game
constexpr JavaMethod<void(std::string, std::string, std::string, std::string, std::string)> android_onReportingInGame{
    "onReportingInGame"};  // evidence, user, name, kind, comment -> onReportResult
constexpr JavaMethod<void(std::string, std::string, std::string)> android_translateMessage{"translateMessage"};  // key, text, "en" -> onGetTranslateResult

// clang-format on

std::string android_GetSDWritablePath();                // the writable folder if there is no external storage
void android_OpenBrowserSkip(const std::string& page);  // in the application layer's own view, or else in the browser
