// The static methods of com/InvokeHelper, the application layer's class. One line gives the wrapper's name, the Java
// method's name and, by its types, the Java signature. A method that the class lacks is no error: the call then returns
// false, 0 or "".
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

    void operator()(const Arguments&... arguments) const {
        JavaResult nothing;
        callJava(name, std::array<JavaArgument, sizeof...(Arguments)>{arguments...}, nothing);
        if (note) engine::log("%s", note);
    }
};

// ---- device, application and system
constexpr JavaMethod<std::string()> android_GetDeviceID{"getDeviceID"};
constexpr JavaMethod<std::string()> android_GetMacAddress{"getMacAddress"};
constexpr JavaMethod<std::string()> android_GetMacAddressEx{"getMacAddressEx"};
constexpr JavaMethod<std::string()> android_GetGuestID{"getGuest"};
constexpr JavaMethod<std::string()> android_GetKey{"getKey"};
constexpr JavaMethod<std::string()> android_MobileInfo{"MobileInfo"};
constexpr JavaMethod<std::string()> android_MobileVersion{"getMobileVersion"};
constexpr JavaMethod<int()> android_MobileKernelVersion{"MobileKernelVersion"};
constexpr JavaMethod<std::string()> android_GameVersion{"GetGameVersion"};
constexpr JavaMethod<std::string()> android_getAppPackageName{"getAppPackageName"};
constexpr JavaMethod<std::string()> android_GetAppID{"GetAppID"};
constexpr JavaMethod<std::string()> android_GetAndroidId{"GetAndroidId"};
constexpr JavaMethod<bool(std::string)> android_IsInstalled{"AppIsInstalled"};
constexpr JavaMethod<int()> android_getCurrentMemory{"getCurrentMemory"};
constexpr JavaMethod<std::string()> android_getSysLanguage{"getSysLanguage"};
constexpr JavaMethod<void(int)> android_setLanguage{"setLanguage"};
constexpr JavaMethod<bool()> android_IsMultidexLanguage{"IsMultidexLanguage"};
constexpr JavaMethod<bool()> android_isAmazon{"IsAmazon"};
constexpr JavaMethod<void(int)> android_ApkExpansionFileExist{"IsExpansionFilesExisted"};
constexpr JavaMethod<bool()> android_isDownApkExpansion{"IsDownApkExpansion"};
constexpr JavaMethod<bool()> android_getWIFIState{"getWIFIState"};
constexpr JavaMethod<bool()> android_isRUPackage{"isRUPackage"};
constexpr JavaMethod<std::string()> android_GetClientRegin{"getClientRegin"};
constexpr JavaMethod<bool()> android_isAboveAndroid15{"isAboveAndroid15"};
constexpr JavaMethod<bool()> android_getGoogleServiceState{"getGoogleServiceState"};
constexpr JavaMethod<void()> android_InvokerSamsungTask{"InvokerSamsungTask"};
constexpr JavaMethod<void()> android_ExitGame{"ExitGame"};
constexpr JavaMethod<void(int)> android_SetGameState{"onGameStatusChange"};
constexpr JavaMethod<void(std::string)> android_copyToClipboard{"copyToClipboard"};

// ---- store and payment
constexpr JavaMethod<void(std::string, std::string)> android_BuyItem{"buyItem"};
constexpr JavaMethod<void(std::string, std::string, int)> android_BuyHalvoroItem{"buyItem"};
constexpr JavaMethod<void(std::string)> android_BuyItemThird{"buyItemThird"};
constexpr JavaMethod<void(std::string, std::string)> android_SubscribeItem{"SubscribeItem"};
constexpr JavaMethod<std::string(int)> android_getGPCurrencyPrice{"getGPCurrencyPrice"};
constexpr JavaMethod<bool()> android_getCheckGoodsState{"getCheckGoodsState"};
constexpr JavaMethod<void(bool)> android_onSetIsThirdPaymentOpen{"onSetIsThirdPaymentOpen"};
constexpr JavaMethod<void()> android_onShowPrimeMemberShip{"onShowPrimeMemberShip"};

// ---- accounts and logins
constexpr JavaMethod<void(bool)> android_GMail{"getGmail"};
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
constexpr JavaMethod<void()> android_VKLogin{"VKSDKLogin"};
constexpr JavaMethod<bool()> android_vkIsLogin{"IsVkLogin"};
constexpr JavaMethod<void(std::string)> android_setAccessKey{"setAccessKey"};
constexpr JavaMethod<void(int)> android_setGameId{"setGameId"};
constexpr JavaMethod<void(int, std::string)> android_bindKvoPassport{"bindKvoPassport"};
constexpr JavaMethod<void(int)> android_loginByKvoPassport{"loginByKvoPassport"};
constexpr JavaMethod<void()> android_onCreatIdByKvoPassport{"onCreatIdByKvoPassport"};
constexpr JavaMethod<void(int, std::string, bool)> android_onKvoPassportCheckBind{"onKvoPassportCheckBind"};
constexpr JavaMethod<void(std::string, std::string)> android_onKvoCreateAppconfig{"onKvoCreateAppconfig"};
constexpr JavaMethod<void(std::string, std::string)> android_onKvoSDKFunctionInit{"onKvoSDKFunctionInit"};
constexpr JavaMethod<bool()> android_checkKvoCompleteState{"checkKvoCompleteState"};
constexpr JavaMethod<void()> android_onKvoSDKDestroy{"onKvoSDKDestroy"};
constexpr JavaMethod<std::string(std::string)> android_KvoMetaConfigDecryptor{"GetMetaConfigDecryptor"};
constexpr JavaMethod<void(std::string, std::string)> android_SetUserDetails{"setUserDetails"};
constexpr JavaMethod<void()> android_onAccountDeletion{"onAccountDeletion"};
constexpr JavaMethod<void()> android_showQSRTicket{"showQSRTicket"};

// ---- sharing, invitations and community
constexpr JavaMethod<void(std::string, std::string, std::string)> android_PloxShare{"PloxShare"};
constexpr JavaMethod<void(std::string)> android_PloxShareWithPhoto{"PloxShareWithPhoto"};
constexpr JavaMethod<void(std::string, std::string, std::string)> android_TamboShare{"TamboShare"};
constexpr JavaMethod<void(std::string)> android_TamboShareWithPhoto{"TamboShareWithPhoto"};
constexpr JavaMethod<void(std::string, std::string)> android_InviteFriend{"onInviteClicked"};
constexpr JavaMethod<void(std::string, std::string)> android_InviteOldFriend{"onInviteOldClicked"};
constexpr JavaMethod<void()> android_VKInviteFriend{"VKSDKInviteFriend"};
constexpr JavaMethod<void(int)> android_VKFriendInvited{"VKSDKFriendInvited"};
constexpr JavaMethod<bool()> android_ShowBBS{"showBBS"};
constexpr JavaMethod<void(std::string, int, std::string)> android_openLiveWebcast{"openLiveWebcast"};

// ---- push and notifications
constexpr JavaMethod<void(std::string)> android_RegisterGCM{"RegisterGCM"};
constexpr JavaMethod<bool()> android_IsRegisterGCM{"IsRegisterGCM"};
constexpr JavaMethod<void()> android_UnRegisterGCM{"UnRegisterGCM"};
constexpr JavaMethod<void(std::string)> android_RegGeTui{"regGeTui"};
constexpr JavaMethod<void(std::string, int)> android_pushMessage{"pushMessage"};
constexpr JavaMethod<void(std::string, int)> android_checkPushOnlineState{"checkPushOnlineState"};
constexpr JavaMethod<void()> android_onRequestPostNotificationsPermission{"onRequestPostNotificationsPermission"};
constexpr JavaMethod<void(bool)> android_setRequestPostNotificationsPermissionState{
    "setRequestPostNotificationsPermissionState"};
constexpr JavaMethod<bool()> android_hasPostNotificationsPermission{"hasPostNotificationsPermission"};

// ---- advertising, offer walls and videos
constexpr JavaMethod<void(std::string, int)> android_onRewardedVideoAdShow{"onRewardedVideoAdShow"};
constexpr JavaMethod<void(int)> android_loadVideobyAdsScene{"loadVideobyAdsScene"};
constexpr JavaMethod<bool(int)> android_checkVideoAlready{"checkVideoAlready"};
constexpr JavaMethod<void(std::string, int)> android_TapjoyLink{"tapjoyLink"};
constexpr JavaMethod<void(std::string)> android_TapcashOffer{"TapcashOffer"};
constexpr JavaMethod<void(std::string)> android_SupersonicOffer{"SupersonicOffer"};
constexpr JavaMethod<void(int)> android_AdxChannelInfo{"SubmitAdxChannelInfo"};
constexpr JavaMethod<void(int)> android_RegistSDKUid{"registerSDKUid"};

// ---- tracking
constexpr JavaMethod<void(int, float, std::string)> android_TrackingFBEvent{"trackingFBEvent"};
constexpr JavaMethod<void(std::string, std::string)> android_trackingFBCPEEvent{"trackingFBCPEEvent"};
constexpr JavaMethod<void(std::string, std::string)> android_TrackingAFEvent{"trackingAFEvent"};
constexpr JavaMethod<void(std::string, std::string)> android_TrackingECEvent{"trackingECEvent"};

// ---- consent, privacy and agreements
constexpr JavaMethod<void(bool)> android_setCheckAsapState{"setCheckAsapState"};
constexpr JavaMethod<void(bool)> android_setCheckEUProtocolState{"setCheckEUProtocolState"};
constexpr JavaMethod<bool()> android_checkIsPrivacyOptionsRequired{"checkIsPrivacyOptionsRequired"};
constexpr JavaMethod<void()> android_showPrivacyOptions{"showPrivacyOptions"};
constexpr JavaMethod<void()> android_checkAgreementsPendingSigningState{"checkAgreementsPendingSigningState"};
constexpr JavaMethod<void(std::string, std::string)> android_agreementDialogSignClick{"agreementDialogSignClick"};
constexpr JavaMethod<void()> android_agreementDialogSignClickOther{"agreementDialogSignClickOther"};
constexpr JavaMethod<void()> android_signAfterLogin{"signAfterLogin"};
constexpr JavaMethod<void()> android_restoreAssignedAgreements{"restoreAssignedAgreements"};
constexpr JavaMethod<void(std::string, std::string)> android_agreementDialogUpdateUserConsent{
    "agreementDialogUpdateUserConsent"};
constexpr JavaMethod<void()> android_checkCOPPAStatus{"checkCOPPAStatus"};
constexpr JavaMethod<void()> android_onShowGuardianVerification{"onShowGuardianVerification"};

// ---- voice
constexpr JavaMethod<void()> android_checkVoicePermission{"checkVoicePermission"};
constexpr JavaMethod<void()> android_StartRecordVoice{"StartRecordVoice", "Invoker Java StartRecordMethod()"};
constexpr JavaMethod<void(int)> android_EndRecordVoice{"EndRecordVoice", "Invoker Java EndRecordMethod()"};
constexpr JavaMethod<void(std::vector<u8>, int)> android_PlayVoice{"PlayVoice", "Invoker Java PlayVoiceMethod()"};
constexpr JavaMethod<void(std::string)> android_Play_VoiceFile{"PlayLocalVoiceFile", "Invoker Java PlayVoiceMethod()"};

// ---- browser, store page, rating, reports and translation
constexpr JavaMethod<void(std::string)> android_BrowserToJump{"browserToJump"};
constexpr JavaMethod<void(std::string)> android_browserToMarket{"browserToGoogleMarket"};
constexpr JavaMethod<void()> android_goRatingInApp{"goRatingInApp"};
constexpr JavaMethod<void(std::string, std::string, std::string, std::string, std::string)> android_onReportingInGame{
    "onReportingInGame"};
constexpr JavaMethod<void(std::string, std::string, std::string)> android_translateMessage{"translateMessage"};
std::string android_GetSDWritablePath();                // the writable folder if there is no external storage
void android_OpenBrowserSkip(const std::string& page);  // in the application layer's own view, or else in the browser
