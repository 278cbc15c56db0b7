package com;

import java.io.IOException;
import java.net.HttpURLConnection;
import java.net.URI;
import java.nio.charset.StandardCharsets;
import java.nio.file.Path;
import java.util.regex.Matcher;
import java.util.regex.Pattern;

/**
 * The machine's accounts with other services. All players who share the machine share these accounts, so that each
 * can open a city that another player has bound.
 */
final class Accounts {
    private static final int CURRENT = 1, FAILED = 0;
    private static final int OPENS_ANOTHER_CITY = 34139, NO_ANSWER = 531; // texts
    private static final int PATIENCE = 2000;

    /** The account service's address. */
    static String service = "";

    private Accounts() {}

    static void chooseGoogleAccount() throws IOException {
        InvokeHelper.GMailAccountName(System.getProperty("user.name") + "@localhost", Storage.madeOnce(shared(), "google"));
    }

    static void bindPassport(String accessKey) throws IOException {
        String answer = ask("GuestBind3rdByKey?s_type=passport&access_key=" + accessKey + "&3rd_access_key=" + passport());
        boolean isBound = valueOf(answer, "return").equals("1");
        InvokeHelper.onKvoPassporBindResult(isBound ? CURRENT : FAILED);
        if (!isBound) InvokeHelper.onShowClientMsg(OPENS_ANOTHER_CITY, "");
    }

    /** Offers a passport to a player who has none yet. */
    static void logInByPassport(boolean create) throws IOException {
        String answer = ask("passport_login?passport=" + passport() + (create ? "&create=1" : ""));
        String user = valueOf(answer, "kvoid");
        if (user.isEmpty()) InvokeHelper.onKvoPassportShowTip();
        else InvokeHelper.onLoginResultByThird(user, valueOf(answer, "access_key"), CURRENT, "");
    }

    private static String passport() throws IOException {
        return Storage.madeOnce(shared(), "passport");
    }

    /** The folder above "players", in which each player of the machine has a folder. */
    private static Path shared() {
        Path own = Path.of(InvokeHelper.GetWritablePath()).toAbsolutePath().normalize();
        return own.getParent().endsWith("players") ? own.getParent().getParent() : own;
    }

    private static String ask(String request) throws IOException {
        var connection = (HttpURLConnection) URI.create(service + "/public/" + request).toURL().openConnection();
        connection.setConnectTimeout(PATIENCE);
        connection.setReadTimeout(PATIENCE);
        try (var answer = connection.getInputStream()) {
            return new String(answer.readAllBytes(), StandardCharsets.UTF_8);
        } catch (IOException silence) { // its words may have the address, and with it the player's keys
            InvokeHelper.onShowClientMsg(NO_ANSWER, "");
            throw new IOException("The account service gave no answer.");
        }
    }

    private static String valueOf(String json, String name) {
        Matcher value = Pattern.compile("\"" + name + "\"\\s*:\\s*\"?(\\w+)").matcher(json);
        return value.find() ? value.group(1) : "";
    }
}
