package com;

import java.lang.reflect.Method;
import java.lang.reflect.Modifier;
import java.util.Arrays;
import java.util.List;

/** All methods of the application layer, for tests: remembers the game's calls, and answers all of them. */
final class InvokeHelper {
    private InvokeHelper() {}

    static {
        System.loadLibrary("game");
    }

    // ---- methods that the game calls
    static String getDeviceID() { return text(); }
    static String getMacAddress() { return text(); }
    static String getMacAddressEx() { return text(); }
    static String getGuest() { return text(); }
    static String getKey() { return text(); }
    static String MobileInfo() { return text(); }
    static String getMobileVersion() { return text(); }
    static int MobileKernelVersion() { return number(); }
    static String GetGameVersion() { return text(); }
    static String getAppPackageName() { return text(); }
    static String GetAppID() { return text(); }
    static String GetAndroidId() { return text(); }
    static boolean AppIsInstalled(String a) { return yes(a); }
    static int getCurrentMemory() { return number(); }
    static String getSysLanguage() { return text(); }
    static void setLanguage(int a) { note(a); }
    static boolean IsMultidexLanguage() { return yes(); }
    static boolean IsAmazon() { return yes(); }
    static void IsExpansionFilesExisted(int a) { note(a); }
    static boolean IsDownApkExpansion() { return yes(); }
    static String GetSDWritablePath() { return text(); }
    static boolean getWIFIState() { return yes(); }
    static boolean isRUPackage() { return yes(); }
    static String getClientRegin() { return text(); }
    static boolean isAboveAndroid15() { return yes(); }
    static boolean getGoogleServiceState() { return yes(); }
    static void InvokerSamsungTask() { note(); }
    static void ExitGame() { note(); }
    static void onGameStatusChange(int a) { note(a); }
    static void copyToClipboard(String a) { note(a); }
    static void buyItem(String a, String b) { note(a, b); }
    static void buyItem(String a, String b, int c) { note(a, b, c); }
    static void buyItemThird(String a) { note(a); }
    static void SubscribeItem(String a, String b) { note(a, b); }
    static String getGPCurrencyPrice(int a) { return text(a); }
    static boolean getCheckGoodsState() { return yes(); }
    static void onSetIsThirdPaymentOpen(boolean a) { note(a); }
    static void onShowPrimeMemberShip() { note(); }
    static void getGmail(boolean a) { note(a); }
    static void getToken(String a) { note(a); }
    static void bindingAccount() { note(); }
    static void cutoverAccount() { note(); }
    static int isDiffAccount() { return number(); }
    static void Cancellation() { note(); }
    static void TamboLogin() { note(); }
    static void PloxLogin() { note(); }
    static void ToPloxLogin() { note(); }
    static void ToTbLogin() { note(); }
    static boolean isInstallTB() { return yes(); }
    static boolean isInstallPlox() { return yes(); }
    static void VKSDKLogin() { note(); }
    static boolean IsVkLogin() { return yes(); }
    static void setAccessKey(String a) { note(a); }
    static void setGameId(int a) { note(a); }
    static void bindKvoPassport(int a, String b) { note(a, b); }
    static void loginByKvoPassport(int a) { note(a); }
    static void onCreatIdByKvoPassport() { note(); }
    static void onKvoPassportCheckBind(int a, String b, boolean c) { note(a, b, c); }
    static void onKvoCreateAppconfig(String a, String b) { note(a, b); }
    static void onKvoSDKFunctionInit(String a, String b) { note(a, b); }
    static boolean checkKvoCompleteState() { return yes(); }
    static void onKvoSDKDestroy() { note(); }
    static String GetMetaConfigDecryptor(String a) { return text(a); }
    static void setUserDetails(String a, String b) { note(a, b); }
    static void onAccountDeletion() { note(); }
    static void showQSRTicket() { note(); }
    static void PloxShare(String a, String b, String c) { note(a, b, c); }
    static void PloxShareWithPhoto(String a) { note(a); }
    static void TamboShare(String a, String b, String c) { note(a, b, c); }
    static void TamboShareWithPhoto(String a) { note(a); }
    static void onInviteClicked(String a, String b) { note(a, b); }
    static void onInviteOldClicked(String a, String b) { note(a, b); }
    static void VKSDKInviteFriend() { note(); }
    static void VKSDKFriendInvited(int a) { note(a); }
    static boolean showBBS() { return yes(); }
    static void openLiveWebcast(String a, int b, String c) { note(a, b, c); }
    static void RegisterGCM(String a) { note(a); }
    static boolean IsRegisterGCM() { return yes(); }
    static void UnRegisterGCM() { note(); }
    static void regGeTui(String a) { note(a); }
    static void pushMessage(String a, int b) { note(a, b); }
    static void checkPushOnlineState(String a, int b) { note(a, b); }
    static void onRequestPostNotificationsPermission() { note(); }
    static void setRequestPostNotificationsPermissionState(boolean a) { note(a); }
    static boolean hasPostNotificationsPermission() { return yes(); }
    static void onRewardedVideoAdShow(String a, int b) { note(a, b); }
    static void loadVideobyAdsScene(int a) { note(a); }
    static boolean checkVideoAlready(int a) { return yes(a); }
    static void tapjoyLink(String a, int b) { note(a, b); }
    static void TapcashOffer(String a) { note(a); }
    static void SupersonicOffer(String a) { note(a); }
    static void SubmitAdxChannelInfo(int a) { note(a); }
    static void registerSDKUid(int a) { note(a); }
    static void trackingFBEvent(int a, float b, String c) { note(a, b, c); }
    static void trackingFBCPEEvent(String a, String b) { note(a, b); }
    static void trackingAFEvent(String a, String b) { note(a, b); }
    static void trackingECEvent(String a, String b) { note(a, b); }
    static void setCheckAsapState(boolean a) { note(a); }
    static void setCheckEUProtocolState(boolean a) { note(a); }
    static boolean checkIsPrivacyOptionsRequired() { return yes(); }
    static void showPrivacyOptions() { note(); }
    static void checkAgreementsPendingSigningState() { note(); }
    static void agreementDialogSignClick(String a, String b) { note(a, b); }
    static void agreementDialogSignClickOther() { note(); }
    static void signAfterLogin() { note(); }
    static void restoreAssignedAgreements() { note(); }
    static void agreementDialogUpdateUserConsent(String a, String b) { note(a, b); }
    static void checkCOPPAStatus() { note(); }
    static void onShowGuardianVerification() { note(); }
    static void checkVoicePermission() { note(); }
    static void StartRecordVoice() { note(); }
    static void EndRecordVoice(int a) { note(a); }
    static void PlayVoice(byte[] a, int b) { note(a, b); }
    static void PlayLocalVoiceFile(String a) { note(a); }
    static boolean openBrowserSkip(String a) { return yes(a); }
    static void browserToJump(String a) { note(a); }
    static void browserToGoogleMarket(String a) { note(a); }
    static void goRatingInApp() { note(); }
    static void onReportingInGame(String a, String b, String c, String d, String e) { note(a, b, c, d, e); }
    static void translateMessage(String a, String b, String c) { note(a, b, c); }

    private static String lastCall = "";

    private static void note(Object... values) {
        String method = StackWalker.getInstance()
                .walk(frames -> frames.map(StackWalker.StackFrame::getMethodName)
                        .filter(name -> !List.of("note", "text", "number", "yes").contains(name)).findFirst().get());
        lastCall = method + Arrays.deepToString(values);
    }

    private static String text(Object... values) {
        note(values);
        return "é\uD83D\uDE00";
    }

    private static int number(Object... values) {
        note(values);
        return -42;
    }

    private static boolean yes(Object... values) {
        note(values);
        return true;
    }

    static String lastCall() {
        return lastCall;
    }

    static String answerWithNull() {
        return null;
    }

    static String fail() {
        throw new IllegalStateException();
    }

    // ---- methods of the game
    static native void DoInit();
    static native void InitCompleted();
    static native void VelkitInited();
    static native void RefreshCash();
    static native void ShowDiffAccountFrame(int kind);
    static native void ShowLoginHalvoroBtn(boolean shown);
    static native int GetState();
    static native boolean IsArm64();
    static native String MainPlayerName();
    static native String GetKvoId();
    static native String GetGameId();
    static native String GetGameSrvIP();
    static native String GetGameSrvPort();
    static native String GetHalvoroZoneID();
    static native String GetWritablePath();
    static native String AccountAccessKey();
    static native void LoginGame(String id, String key, String unused, String bound);
    static native void onLoginResultByThird(String id, String key, int kind, String mail);
    static native void onSetSSOToken(String token);
    static native void GMailToken(String token);
    static native void GMailTokenImpower();
    static native void GMailAccountName(String mail, String token);
    static native void BindAccount(String url);
    static native void SwitchAccount(String url);
    static native void AccountOpError(String message);
    static native void onVKLoginBack(String platformKey, String platformId, String game);
    static native void onKvoPassporBindResult(int state);
    static native void onKvoPassportShowTip();
    static native void SetHalvoroShareRet(boolean flag, int value);
    static native void SendVoiceData(byte[] voice, int length, int seconds);
    static native void PassVolume(int level);
    static native void PlayVoiceEndCallback();
    static native void onRewardedVideoAdShowFinished(int placement);
    static native void onRewardedVideoAdClose();
    static native void onVideoRequestResult(int value, boolean flag);
    static native void onPlacementContentStatus(int status);
    static native void onPlacementShowLoadingFrame();
    static native void onPlacementCloseLoadingFrame();
    static native void onInviteFriendCallBack(boolean invited);
    static native void onVKInviteFriendBack(String file);
    static native void onAlreadytSubscribe();
    static native void onPrimeMemberShipState(boolean a, boolean b);
    static native void onShowClientMsg(int textId, String more);
    static native void onReportResult(int result, String more, boolean close);
    static native void onGetTranslateResult(long key, String translation);
    static native void WebColosed();
    static native void onOfflineNotifyReceiverCallBack(String user);
    static native void onSetQSRRedState(boolean red);
    static native void SetScreenOffset(int left, int right);
    static native void SetAgreementSigningStatus(int state, int kind, List<String> agreed, List<String> refused,
            String s1, String s2, String s3, String s4, String s5, String s6, String s7, String s8);
    static native void SetIsShowAgreementDialogEU(int code, List<String> agreed, List<String> refused, String
            acceptAll, String save, String options, String labels, String title, String content, String agreement);
    static native void AgreementDialogUpdateUserConsentCallBack(List<String> agreed, List<String> refused);
    static native void onShowRequestPermissionDialog(String title, String content, String left, String right);
    static native void onGuardianVerificationResult(boolean required, boolean verified, boolean finished);
    static native void onEUProtocolResult(boolean a, boolean b);

    /** Calls every method of the game with 0, false and null. Returns the names of methods that fail. */
    static String callAllWithNothing() {
        StringBuilder failed = new StringBuilder();
        for (Method method : InvokeHelper.class.getDeclaredMethods()) {
            if (!Modifier.isNative(method.getModifiers())) continue;
            Object[] nothing = Arrays.stream(method.getParameterTypes()).map(InvokeHelper::nothing).toArray();
            try {
                method.invoke(null, nothing);
            } catch (ReflectiveOperationException e) {
                failed.append(method.getName()).append(": ").append(e.getCause()).append('\n');
            }
        }
        return failed.toString();
    }

    private static Object nothing(Class<?> type) {
        return type == int.class ? (Object) 0 : type == long.class ? (Object) 0L : type == boolean.class ? false : null;
    }

    static void consent() {
        AgreementDialogUpdateUserConsentCallBack(null, Arrays.asList("b", null, "\uD83D\uDE00"));
    }
}
