package com;

import java.io.IOException;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardCopyOption;
import java.nio.file.attribute.PosixFilePermissions;
import java.util.Locale;
import java.util.UUID;

/**
 * What a desktop can do for the game. The game looks each method up by name; those of phones that are missing here
 * have no meaning on a desktop.
 */
final class InvokeHelper {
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
    static native void SetAgreementSigningStatus(int state, int kind, Object agreed, Object refused,
            String s1, String s2, String s3, String s4, String s5, String s6, String s7, String s8);

    /** Called once by the host when its surface stands. */
    static void start(int width, int height) {
        GameRenderer.init(width, height);
        DoInit();
        InitCompleted();
        VelkitInited();
    }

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

    static String GetGameVersion() {
        return "1.0.0";
    }

    static String getSysLanguage() {
        return Locale.getDefault().getLanguage();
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
        String known = readSecret("device");
        if (!known.isEmpty()) return known;
        String made = UUID.randomUUID().toString();
        try {
            writeSecret("device", made);
        } catch (IOException full) {
            System.err.println("The device's id can't be stored, so this guest is only known until the game ends: " + full);
        }
        return made;
    }

    static void setAccessKey(String key) throws IOException {
        writeSecret("key", key);
    }

    static String getKey() throws IOException {
        return readSecret("key");
    }

    static boolean checkKvoCompleteState() {
        return true;
    }

    static void checkAgreementsPendingSigningState() {
        SetAgreementSigningStatus(0, 0, null, null, "", "", "", "", "", "", "", "");
    }

    // ---- purchases: the host stands in for a phone's store
    static native void buyItem(String product, String user);
    static native void SubscribeItem(String product, String user);

    static boolean getCheckGoodsState() {
        return true;
    }

    // ---- web pages
    /** There is no view inside the game: the browser takes the page. */
    static boolean openBrowserSkip(String address) {
        return false;
    }

    static void browserToJump(String address) throws IOException {
        if (address.startsWith("https://") || address.startsWith("http://"))
            new ProcessBuilder("xdg-open", address).start();
    }

    // ---- protected storage: files that only their owner can read
    private static String readSecret(String name) throws IOException {
        Path file = Path.of(GetWritablePath(), name);
        return Files.exists(file) ? Files.readString(file) : "";
    }

    private static void writeSecret(String name, String text) throws IOException {
        Path folder = Path.of(GetWritablePath());
        Path beside = Files.createTempFile(folder, name, ".unsaved",
                PosixFilePermissions.asFileAttribute(PosixFilePermissions.fromString("rw-------")));
        try {
            Files.writeString(beside, text);
            Files.move(beside, folder.resolve(name), StandardCopyOption.ATOMIC_MOVE);
        } finally {
            Files.deleteIfExists(beside);
        }
    }
}
