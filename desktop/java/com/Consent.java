package com;

import java.io.IOException;
import java.nio.file.Files;
import java.nio.file.Path;
import java.util.List;

/**
 * The player's consent to notes about how he plays. He is asked before his first login, and can change his mind in the
 * settings. When no player is there to answer, the game doesn't ask and takes no notes.
 */
final class Consent {
    private static final String PURPOSE = "GOOGLE_ANALYTICS_SDK", FILE = "consent", ARABIC_LANGUAGE = "15";
    private static final int SETTLED = 0, TO_BE_SIGNED = 1, FORM = 1;

    /** The page with terms and privacy. */
    static String page = "";

    /** The language's number for players who have chosen none. */
    static String language = "";

    /** The form's texts in one language. */
    private record Texts(String refuse, String acceptAll, String sign, String more, String save, String options,
            String terms, String privacy, String title, String content) {}

    private static final Texts ENGLISH = new Texts("Leave", "Accept all", "Confirm", "More", "Save",
            "Let the game note how it is played.## tells more.+This page+%s", "Terms", "Privacy", "Before you enter",
            "Lantern Vale keeps your city on the game server and your settings on this machine.\n"
                    + "If you like, it also notes which parts of the game you play, so that its makers can mend what is"
                    + " dull or broken. No names, keys or messages are among these notes.\n"
                    + "You can change your mind at any time in the settings.");
    private static final Texts ARABIC = new Texts("خروج", "قبول الكل", "تأكيد", "المزيد", "حفظ",
            "اسمح للعبة بتدوين طريقة لعبك.## تخبرك بالمزيد.+هذه الصفحة+%s", "الشروط", "الخصوصية", "قبل أن تدخل",
            "يحفظ وادي الفوانيس مدينتك على خادم اللعبة وإعداداتك على هذا الجهاز.\n"
                    + "وإن أحببت، يدوّن أيضًا ما تلعبه من أجزاء اللعبة ليصلح صانعوها ما فيها من خلل."
                    + " لا أسماء ولا مفاتيح ولا رسائل في هذه الملاحظات.\n"
                    + "يمكنك تغيير رأيك في أي وقت من الإعدادات.");

    private Consent() {}

    static void check() throws IOException {
        Texts texts = texts();
        boolean asks = answer().isEmpty() && Boolean.getBoolean("attended");
        InvokeHelper.SetAgreementSigningStatus(asks ? TO_BE_SIGNED : SETTLED, 0, agreed(), refused(), texts.refuse,
                texts.acceptAll, texts.sign, texts.more, options(texts), labels(texts), texts.title, texts.content);
    }

    static void tellSettings() throws IOException {
        Texts texts = texts();
        InvokeHelper.SetIsShowAgreementDialogEU(FORM, agreed(), refused(), texts.acceptAll, texts.save, options(texts),
                labels(texts), texts.title, texts.content, "");
    }

    static void keep(String agreed) throws IOException {
        Storage.write(folder(), FILE, agreed.contains(PURPOSE) ? "yes" : "no");
    }

    static void change(String agreed) throws IOException {
        keep(agreed);
        InvokeHelper.AgreementDialogUpdateUserConsentCallBack(agreed(), refused());
    }

    private static Path folder() {
        return Path.of(InvokeHelper.GetWritablePath());
    }

    private static String answer() throws IOException {
        return Storage.read(folder(), FILE);
    }

    private static List<String> agreed() throws IOException {
        return answer().equals("yes") ? List.of(PURPOSE) : List.of();
    }

    private static List<String> refused() throws IOException {
        return answer().equals("yes") ? List.of() : List.of(PURPOSE);
    }

    private static Texts texts() throws IOException {
        String chosen = Storage.read(folder(), "language");
        return (chosen.isEmpty() ? language : chosen).equals(ARABIC_LANGUAGE) ? ARABIC : ENGLISH;
    }

    private static String options(Texts texts) {
        return texts.options.formatted(page);
    }

    private static String labels(Texts texts) {
        return texts.terms + "+" + page + ";" + texts.privacy + "+" + page;
    }
}
