package com;

import java.io.IOException;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardCopyOption;
import java.nio.file.attribute.PosixFilePermissions;
import java.util.UUID;

/** Protected storage: files that only their owner can read. */
final class Storage {
    private Storage() {}

    /** "" if nothing is stored under this name. */
    static String read(Path folder, String name) throws IOException {
        Path file = folder.resolve(name);
        return Files.exists(file) ? Files.readString(file) : "";
    }

    static void write(Path folder, String name, String text) throws IOException {
        Path beside = Files.createTempFile(folder, name, ".unsaved",
                PosixFilePermissions.asFileAttribute(PosixFilePermissions.fromString("rw-------")));
        try {
            Files.writeString(beside, text);
            Files.move(beside, folder.resolve(name), StandardCopyOption.ATOMIC_MOVE);
        } finally {
            Files.deleteIfExists(beside);
        }
    }

    /** A secret that is made when it is first asked for. */
    static String madeOnce(Path folder, String name) throws IOException {
        String known = read(folder, name);
        if (!known.isEmpty()) return known;
        String made = UUID.randomUUID().toString();
        try {
            write(folder, name, made);
        } catch (IOException full) {
            System.err.println("The " + name + "'s id can't be stored, so it is only known until the game ends: " + full);
        }
        return made;
    }
}
