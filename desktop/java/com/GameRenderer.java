package com;

/** The surface that the game draws on. */
final class GameRenderer {
    private GameRenderer() {}

    /** The surface stands and its OpenGL context is current. */
    static native void init(int width, int height);
}
