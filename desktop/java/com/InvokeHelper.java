package com;

import java.io.IOException;
import java.net.URLEncoder;
import java.nio.charset.StandardCharsets;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardOpenOption;
import java.util.Locale;
import java.util.concurrent.TimeUnit;

/** The application layer of a desktop. The game looks up each method by its name. */
final class InvokeHelper {
    private static final int NO_BROWSER = 990422; // text

    private InvokeHelper() {}

    static {
        System.loadLibrary("game");
    }

    // ---- the game's entries
    static native void DoInit();
    static native void InitCompleted();
    static native void VelkitInited();
    static native int GetState();
    static native String GetWritablePath();
    static native void SetAgreementSigningStatus(int state, int kind, Object agreed, Object refused, String refuse,
            String acceptAll, String sign, String more, String options, String labels, String title, String content);
    static native void SetIsShowAgreementDialogEU(int code, Object agreed, Object refused, String acceptAll, String save,
            String options, String labels, String title, String content, String agreement);
    static native void AgreementDialogUpdateUserConsentCallBack(Object agreed, Object refused);
    static native void onGuardianVerificationResult(boolean required, boolean agreed, boolean finished);
    static native void onEUProtocolResult(boolean known, boolean needed);
    static native void GMailAccountName(String mail, String token);
    static native void onKvoPassporBindResult(int state);
    static native void onKvoPassportShowTip();
    static native void onShowClientMsg(int text, String more);
    static native void onLoginResultByThird(String user, String accessKey, int kind, String mail);

    /**
     * Called once by the host when its surface stands, with the language of players who have chosen none, and the
     * addresses that the game itself uses.
     */
    static void start(int width, int height, int language, String accountService, String policiesPage) {
        Accounts.service = accountService;
        Consent.page = policiesPage;
        Consent.language = String.valueOf(language);
        GameRenderer.init(width, height);
        DoInit();
        InitCompleted();
        VelkitInited();
    }

    /** The host program ends. */
    static native void ExitGame();

    // ---- device and edition
    static String MobileInfo() {
        return System.getProperty("os.name") + " " + System.getProperty("os.arch");
    }

    static String getMobileVersion() {
        return System.getProperty("os.version");
    }

    static int MobileKernelVersion() {
        return Integer.parseInt(getMobileVersion().split("\\D", 2)[0]);
    }

    /** The display's edges may be cut out, see --cut-out. */
    static boolean isAboveAndroid15() {
        return true;
    }

    static String GetGameVersion() {
        return "1.0.0";
    }

    /** Whoever starts the game with a language of its own gets that one. */
    static String getSysLanguage() {
        return Consent.language.equals("0") ? Locale.getDefault().getLanguage() : "";
    }

    static boolean IsMultidexLanguage() {
        return true;
    }

    static void setLanguage(int language) throws IOException {
        Storage.write(own(), "language", String.valueOf(language));
    }

    static int getCurrentMemory() {
        return (int) Math.min(Integer.MAX_VALUE, Runtime.getRuntime().maxMemory() / 1024);
    }

    static boolean getWIFIState() {
        return true;
    }

    // ---- accounts
    /** The device's id, from which the account service knows a guest again. */
    static String getMacAddressEx() throws IOException {
        return Storage.madeOnce(own(), "device");
    }

    static void setAccessKey(String key) throws IOException {
        Storage.write(own(), "key", key);
    }

    static String getKey() throws IOException {
        return Storage.read(own(), "key");
    }

    static boolean checkKvoCompleteState() {
        return true;
    }

    static boolean getGoogleServiceState() {
        return true;
    }

    static void getGmail(boolean bind) throws IOException {
        Accounts.chooseGoogleAccount();
    }

    static void bindKvoPassport(int user, String accessKey) throws IOException {
        Accounts.bindPassport(accessKey);
    }

    static void loginByKvoPassport(int user) throws IOException {
        Accounts.logInByPassport(false);
    }

    static void onCreatIdByKvoPassport() throws IOException {
        Accounts.logInByPassport(true);
    }

    // ---- consent and age
    static void checkAgreementsPendingSigningState() throws IOException {
        Consent.check();
    }

    static void agreementDialogSignClick(String agreed, String refused) throws IOException {
        Consent.keep(agreed);
    }

    static void agreementDialogUpdateUserConsent(String agreed, String refused) throws IOException {
        Consent.change(agreed);
    }

    static void restoreAssignedAgreements() throws IOException {
        Consent.tellSettings();
    }

    static void setCheckAsapState(boolean needed) {
        onGuardianVerificationResult(needed, false, false);
    }

    /** On a desktop the player counts as his own guardian. */
    static void onShowGuardianVerification() {
        onGuardianVerificationResult(true, true, false);
    }

    static void setCheckEUProtocolState(boolean needed) {
        onEUProtocolResult(true, needed);
    }

    static boolean hasPostNotificationsPermission() {
        return true;
    }

    // ---- tracking: a desktop has no tracking services, so events are written to a file
    static void trackingFBEvent(int event, float value, String facts) throws IOException {
        note("FB", event + " " + value, facts);
    }

    static void trackingFBCPEEvent(String event, String facts) throws IOException {
        note("FB", event, facts);
    }

    static void trackingAFEvent(String event, String facts) throws IOException {
        note("AF", event, facts);
    }

    static void trackingECEvent(String event, String facts) throws IOException {
        note("EC", event, facts);
    }

    private static void note(String service, String event, String facts) throws IOException {
        Files.writeString(own().resolve("tracking.log"), service + " " + event + " " + facts + "\n",
                StandardOpenOption.CREATE, StandardOpenOption.APPEND);
    }

    // ---- purchases: the host program replaces a phone's store
    static native void buyItem(String product, String user);
    static native boolean checkVideoAlready(int placement);
    static native void onRewardedVideoAdShow(String user, int placement);
    static native void SubscribeItem(String product, String user);

    static boolean getCheckGoodsState() {
        return true;
    }

    // ---- voices: the host program has the microphone and the speaker
    static native void StartRecordVoice();
    static native void EndRecordVoice(int cancel);
    static native void PlayLocalVoiceFile(String path);

    static void checkVoicePermission() {}

    // ---- messages of other players
    static native void onReportResult(int result, String text, boolean close);
    static native void onGetTranslateResult(long key, String translation);

    static native void onInviteFriendCallBack(boolean invited);

    /** Invites friends by mail, with the machine's mail program. */
    static void onInviteOldClicked(String title, String text) throws IOException {
        String body = URLEncoder.encode(text, StandardCharsets.UTF_8).replace("+", "%20");
        new ProcessBuilder("xdg-open", "mailto:?body=" + body).start();
        onInviteFriendCallBack(true);
    }

    /** A desktop has no staff to read reports, so they are written to a file. */
    static void onReportingInGame(String evidence, String accused, String name, String kind, String comment)
            throws IOException {
        Files.writeString(own().resolve("reports.log"),
                String.join(" | ", accused, name, kind, evidence, comment).replace('\n', ' ') + "\n",
                StandardOpenOption.CREATE, StandardOpenOption.APPEND);
        onReportResult(0, "", true);
    }

    /** A desktop has no translator: the text comes back as it is. */
    static void translateMessage(String key, String text, String language) {
        onGetTranslateResult(Long.parseLong(key), text);
    }

    // ---- web pages
    /** False: a desktop has no view inside the game, so the page opens in the browser. */
    static boolean openBrowserSkip(String address) {
        return false;
    }

    /** Where no browser starts, the player is told the address: xdg-open gives up at once then. */
    static void browserToJump(String address) throws InterruptedException {
        if (!address.startsWith("https://") && !address.startsWith("http://")) return;
        try {
            Process browser = new ProcessBuilder("xdg-open", address).start();
            if (!browser.waitFor(300, TimeUnit.MILLISECONDS) || browser.exitValue() == 0) return;
        } catch (IOException noSuchProgram) {
            // nothing to start a browser with
        }
        // The message is gone before anybody has copied the address, and what follows "?" may tell who the player is.
        System.err.println("play: no browser could be started. The page is: " + address.split("\\?", 2)[0]);
        onShowClientMsg(NO_BROWSER, "\n" + address);
    }

    // ---- what only a phone has. The log would name these methods if they were missing.
    static String getMacAddress() { return ""; }
    static String GetAndroidId() { return ""; }
    static boolean AppIsInstalled(String application) { return false; }
    static boolean IsAmazon() { return false; }
    static void IsExpansionFilesExisted(int isMissing) {}
    static boolean IsDownApkExpansion() { return false; }
    static void onGameStatusChange(int state) {}

    static boolean isRUPackage() { return false; }
    static String getClientRegin() { return ""; }
    static String getGPCurrencyPrice(int product) { return ""; }
    static void buyItemThird(String accessKey) {}
    static void onSetIsThirdPaymentOpen(boolean open) {}
    static void onShowPrimeMemberShip() {}

    static void getToken(String mail) {}
    static void bindingAccount() {}
    static void cutoverAccount() {}
    static void ToTbLogin() {}
    static void VKSDKLogin() {}
    static boolean IsVkLogin() { return false; }
    static void setGameId(int edition) {}
    static void onKvoPassportCheckBind(int user, String accessKey, boolean bound) {}
    static void onKvoCreateAppconfig(String header, String trailer) {}
    static void onKvoSDKFunctionInit(String user, String accessKey) {}
    static void onKvoSDKDestroy() {}
    static void setUserDetails(String user, String accessKey) {}
    static void onAccountDeletion() {}
    static void agreementDialogSignClickOther() {}
    static void signAfterLogin() {}
    static void checkCOPPAStatus() {}

    static void RegisterGCM(String user) {}
    static void regGeTui(String user) {}
    static void pushMessage(String text, int kind) {}
    static void checkPushOnlineState(String text, int id) {}
    static void onRequestPostNotificationsPermission() {}
    static void setRequestPostNotificationsPermissionState(boolean allowed) {}

    static void loadVideobyAdsScene(int placement) {}
    static void tapjoyLink(String user, int video) {}
    static void SubmitAdxChannelInfo(int user) {}
    static void registerSDKUid(int user) {}

    static void showQSRTicket() {}
    static boolean showBBS() { return false; }
    static void VKSDKInviteFriend() {}
    static void VKSDKFriendInvited(int friend) {}
    static void openLiveWebcast(String user, int language, String name) {}
    /** A desktop has no store: the announced page opens in the browser. */
    static void browserToGoogleMarket(String page) throws InterruptedException { browserToJump(page); }
    static void goRatingInApp() {}

    private static Path own() {
        return Path.of(GetWritablePath());
    }
}
