package com;

/**
 * The surface that the game draws on, and what drives it. All calls come on the thread with its OpenGL context. The
 * desktop's main loop is a native one and needs only the start; a phone's application layer calls them all.
 */
final class GameRenderer {
    private GameRenderer() {}

    /** First of all: where the game's content lies, and where it may write. */
    static native void folders(String content, String writable);

    /** The surface stands and its OpenGL context is current. */
    static native void init(int width, int height);

    /** One turn of the game, which draws it. False: the player leaves the game. */
    static native boolean frame(float seconds);

    /** The game is out of sight, and is seen again. */
    static native void pause();
    static native void resume();

    /** Fingers count from 0; places are the surface's pixels, from its upper left corner. */
    static native void touchBegan(int finger, float x, float y);
    static native void touchMoved(int finger, float x, float y);
    static native void touchEnded(int finger, float x, float y);
    static native void touchCancelled(int finger, float x, float y);

    static native void backKey();
    static native void menuKey();

    /** Whether the on-screen keyboard is wanted, and what it writes; a line feed ends the input. */
    static native boolean isTyping();
    static native void insertText(String typed);
    static native void deleteBackward();

    /** To the right and away from the user, each from -1 to 1. */
    static native void tilt(float x, float y);
}
