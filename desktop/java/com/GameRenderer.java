package com;

/** The surface that the game draws on. */
final class GameRenderer {
    private GameRenderer() {}

    /** The surface stands and its OpenGL context is current. */
    static native void init(int width, int height);

    /** Everything below comes on the drawing thread. Places are counted from the upper left corner. */
    static native void frame(float seconds);

    static native void touchBegan(int finger, float x, float y);

    static native void touchMoved(int finger, float x, float y);

    static native void touchEnded(int finger, float x, float y);

    static native void touchCancelled(int finger, float x, float y);

    static native void backKey();

    static native void menuKey();

    static native void insertText(String text);

    static native void deleteBackward();

    /** A text field takes what is typed, or does so no longer. A desktop's keyboard is always there. */
    static void showKeyboard(boolean shown) {}

    /** Another application covers the game, and leaves it. */
    static native void pause();

    static native void resume();
}
