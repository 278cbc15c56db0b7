/*
 * Calls Java from the game and the game from Java in a real virtual machine, and checks that
 * values survive both ways. For the way out, cross() calls a method with a sample of each
 * parameter's type, compares the result with the sample of its type, and asks lastCall what Java
 * received. For the way in, the tests call the entries by name through Java and compare what comes
 * back or what changed in the game's globals and singletons.
 */
#include "desktop/VirtualMachine.h"
#include "Classes/Auth/AuthManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Folders.h"
#include "engine/Files.h"
#include "platform/ApplicationLayer.h"
#include "tests/support/Package.h"

using namespace engine;

namespace {

// One letter of two bytes in UTF-8 and one of four. Java holds the second as two UTF-16 units, and
// JNI's modified UTF-8 writes it otherwise than plain UTF-8, so a conversion that mixes them up
// changes it.
const std::string Text = "é😀";

// Members are initialized in this order, so the package exists before the virtual machine starts.
struct VirtualMachine : testing::Test {
    Package package;
    JNIEnv* env = startVirtualMachine(BUILD_DIR "/tests/java", BUILD_DIR "/bin");
    void SetUp() override {
        ASSERT_TRUE(env);
        env->FindClass("com/InvokeHelper");  // loads the game, as the application layer does
    }
};

// A value of each type, and how Java writes it.
template <class T>
std::pair<T, std::string> sample() {
    // The float is exact in binary, so it compares equal after the trip. The last branch is for
    // byte arrays: Java's bytes are signed, so 255 is written as -1.
    if constexpr (std::is_same_v<T, int>)
        return {-42, "-42"};
    else if constexpr (std::is_same_v<T, bool>)
        return {true, "true"};
    else if constexpr (std::is_same_v<T, float>)
        return {1.5f, "1.5"};
    else if constexpr (std::is_same_v<T, std::string>)
        return {Text, Text};
    else
        return {T{1, 255}, "[1, -1]"};
}

// For a method that takes an int and a string, lastCall must give the method's name and "[-42,
// é😀]"; without parameters the name is followed by "[]". The types come from the method's
// declaration, so it needs no test data of its own.
template <class Result, class... Arguments>
void cross(const JavaMethod<Result(Arguments...)>& method) {
    // The fold runs from left to right, so the texts stand in the order of the parameters. No
    // sample's text is empty, so an empty start means the first one, which gets no comma.
    std::string expected;
    ((expected += (expected.empty() ? "" : ", ") + sample<Arguments>().second), ...);
    // A void method has no result to compare, so its check rests on lastCall alone.
    if constexpr (std::is_void_v<Result>)
        method(sample<Arguments>().first...);
    else
        EXPECT_EQ(method(sample<Arguments>().first...), sample<Result>().first) << method.name;
    EXPECT_EQ(JavaMethod<std::string()>{"lastCall"}(), method.name + ("[" + expected + "]"));
}

template <class... Methods>
void crossAll(const Methods&... methods) {
    (cross(methods), ...);
}

TEST_F(VirtualMachine, EveryCallArrivesWithItsValues) {
    crossAll(android_GetDeviceID, android_GetMacAddress, android_GetMacAddressEx, android_GetGuestID, android_GetKey,
             android_MobileInfo, android_MobileVersion, android_MobileKernelVersion, android_GameVersion,
             android_getAppPackageName, android_GetAppID, android_GetAndroidId, android_IsInstalled,
             android_getCurrentMemory, android_getSysLanguage, android_setLanguage, android_IsMultidexLanguage,
             android_isAmazon, android_ApkExpansionFileExist, android_isDownApkExpansion, android_getWIFIState,
             android_isRUPackage, android_GetClientRegin, android_isAboveAndroid15, android_getGoogleServiceState,
             android_InvokerSamsungTask, android_ExitGame, android_SetGameState, android_copyToClipboard,
             android_BuyItem, android_BuyHalvoroItem, android_BuyItemThird, android_SubscribeItem,
             android_getGPCurrencyPrice, android_getCheckGoodsState, android_onSetIsThirdPaymentOpen,
             android_onShowPrimeMemberShip, android_GMail, android_GMailToken, android_BindAccount,
             android_SwitchAccount, android_DiffAccount, android_Cancellation, android_TamboLogin, android_PloxLogin,
             android_LaunchPlox, android_LaunchTB, android_isInstallTB, android_isInstallPlox, android_VKLogin,
             android_vkIsLogin, android_setAccessKey, android_setGameId, android_bindKvoPassport,
             android_loginByKvoPassport, android_onCreatIdByKvoPassport, android_onKvoPassportCheckBind,
             android_onKvoCreateAppconfig, android_onKvoSDKFunctionInit, android_checkKvoCompleteState,
             android_onKvoSDKDestroy, android_KvoMetaConfigDecryptor, android_SetUserDetails, android_onAccountDeletion,
             android_showQSRTicket, android_PloxShare, android_PloxShareWithPhoto, android_TamboShare,
             android_TamboShareWithPhoto, android_InviteFriend, android_InviteOldFriend, android_VKInviteFriend,
             android_VKFriendInvited, android_ShowBBS, android_openLiveWebcast, android_RegisterGCM,
             android_IsRegisterGCM, android_UnRegisterGCM, android_RegGeTui, android_pushMessage,
             android_checkPushOnlineState, android_onRequestPostNotificationsPermission,
             android_setRequestPostNotificationsPermissionState, android_hasPostNotificationsPermission,
             android_onRewardedVideoAdShow, android_loadVideobyAdsScene, android_checkVideoAlready, android_TapjoyLink,
             android_TapcashOffer, android_SupersonicOffer, android_AdxChannelInfo, android_RegistSDKUid,
             android_TrackingFBEvent, android_trackingFBCPEEvent, android_TrackingAFEvent, android_TrackingECEvent,
             android_setCheckAsapState, android_setCheckEUProtocolState, android_checkIsPrivacyOptionsRequired,
             android_showPrivacyOptions, android_checkAgreementsPendingSigningState, android_agreementDialogSignClick,
             android_agreementDialogSignClickOther, android_signAfterLogin, android_restoreAssignedAgreements,
             android_agreementDialogUpdateUserConsent, android_checkCOPPAStatus, android_onShowGuardianVerification,
             android_checkVoicePermission, android_StartRecordVoice, android_EndRecordVoice, android_PlayVoice,
             android_Play_VoiceFile, android_BrowserToJump, android_browserToMarket, android_goRatingInApp,
             android_onReportingInGame, android_translateMessage);
}

// A string falls back to "" and a bool to false. The ordinary call at the end matters, since JNI
// forbids most calls while an exception is pending.
TEST_F(VirtualMachine, MissingNullAndFailingMethodsGiveTheNeutralValue) {
    EXPECT_EQ(JavaMethod<std::string()>{"noSuchMethod"}(), "");
    EXPECT_FALSE(JavaMethod<bool()>{"getDeviceID"}.callIfPresent());  // the method exists with another type
    EXPECT_EQ(JavaMethod<std::string()>{"answerWithNull"}(), "");
    EXPECT_EQ(JavaMethod<std::string()>{"fail"}(), "");
    cross(android_GetDeviceID);  // no Java exception is left behind
}

// The test calls the entries through Java, so each value crosses the border twice.
TEST_F(VirtualMachine, EntriesTakeAndGiveValues) {
    // Given without a slash at the end, the path must come back with one.
    Files::instance()->setWritable("/tmp/" + Text);
    g_GameID = 7;
    const std::pair<const char*, std::string> texts[] = {
        {"GetKvoId", "0"}, {"GetGameId", "7"}, {"GetWritablePath", "/tmp/" + Text + "/"}, {"AccountAccessKey", ""}};
    for (auto& [entry, value] : texts) EXPECT_EQ(JavaMethod<std::string()>{entry}(), value) << entry;
    EXPECT_TRUE(JavaMethod<bool()>{"IsArm64"}());
    EXPECT_EQ(JavaMethod<int()>{"GetState"}(), GameLogic::m_pThis->GetState());

    JavaMethod<void()>{"InitCompleted"}();
    EXPECT_TRUE(g_bFileUtilsInit);
    JavaMethod<void(std::string)>{"onSetSSOToken"}(Text);
    EXPECT_EQ(AuthManager::m_pThis->m_ssoToken, Text);
    // The second value must change nothing: after 2 and then 3 the global still holds 2.
    JavaMethod<void(int)>{"ShowDiffAccountFrame"}(2);
    JavaMethod<void(int)>{"ShowDiffAccountFrame"}(3);
    EXPECT_EQ(g_btShowDiffAccount, 2);
    // The refusals are expected as one text with a comma inside, and the agreements as an empty
    // one.
    JavaMethod<void()>{"consent"}();
    EXPECT_EQ(GameLogic::m_pThis->GetCMPProtocolAgrees(), "");
    EXPECT_EQ(GameLogic::m_pThis->GetCMPProtocolDisagrees(), "b,😀");
}

// The Java side answers with a text, and an empty one means success; a failure prints what came
// back.
TEST_F(VirtualMachine, EveryEntryBearsNothing) { EXPECT_EQ(JavaMethod<std::string()>{"callAllWithNothing"}(), ""); }

}  // namespace
