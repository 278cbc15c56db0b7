#pragma once

// The server's latest notice. If the connection is closed now, it tells the reason. "": none.
std::string GetLastWords();
