package com;

/** The surface that the game draws on. The native methods are explained in platform/NativeEntries.h. */
final class GameRenderer {
    /** Seconds from one frame to the next. */
    static float interval;

    private GameRenderer() {}

    static native void setFolders(String content, String own);

    static native void init(int width, int height);

    static native void resized(int width, int height);

    static native void frame(float seconds);

    static native void touchBegan(int finger, float x, float y);

    static native void touchMoved(int finger, float x, float y);

    static native void touchEnded(int finger, float x, float y);

    static native void touchCancelled(int finger, float x, float y);

    static native void backKey();

    static native void menuKey();

    static native void tilted(float x, float y);

    static native void insertText(String text);

    static native void deleteBackward();

    static native void keyboardChanged(int height);

    static native void lowMemory();

    static native void pause();

    static native void resume();

    // ---- called by the game

    /** Called when a text field gets or loses the keyboard. A desktop's keyboard needn't be shown. */
    static void showKeyboard(boolean shown) {}

    /** Called when the game begins or ends to listen to the device's tilt. A desktop's arrow keys always work. */
    static void listenToTilt(boolean on) {}

    static void setFrameInterval(float seconds) {
        interval = seconds;
    }
}
