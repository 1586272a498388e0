#pragma once
// The log. Errors are counted, so that a test or scenario can fail on one it did not expect.
#include <functional>
#include <string>
#include <string_view>

void Log(std::string_view text);
void LogError(std::string_view text);

// Called with every error; returns false to keep it from being counted. One at a time.
using ErrorWatch = std::function<bool(std::string_view)>;
void WatchErrors(ErrorWatch watch);
int ErrorCount();
// The next error that contains this text is expected and does not count.
void ExpectError(std::string_view part);
int OpenExpectedErrors();  // expected, but not logged yet
