#pragma once
#include "engine/Http.h"

// Fetches a file in the background. What an earlier transfer left of it stays, and this one goes on there. `done` comes
// on the main thread, after the file was closed; the owner lives so long. Null: it can't be written. Where the device
// is full, the player is told and nothing stays of it.
using Fetched = std::function<void(const engine::HttpResponse& response, bool isFull)>;
engine::Ptr<engine::HttpRequest> FetchFile(const std::string& url, const std::string& path, i64 size,
                                           engine::Ref* owner, Fetched done);

i64 SizeOfFile(const std::string& path);  // -1: there is none
void ShowStorageFull();                   // an alert
