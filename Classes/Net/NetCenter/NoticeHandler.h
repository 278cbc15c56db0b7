#pragma once

// What the server said just now: when it closes the connection, that is why. "": nothing.
std::string GetLastWords();
