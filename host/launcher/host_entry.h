// The one function of the host's library, which the launcher calls in the first instance.
#pragma once

#include <functional>

// Runs the program to its end and gives its exit code. It takes over `socket`, the one from
// TSingleInstance::Listen, and calls `makeWay` when another instance may start.
extern "C" [[gnu::visibility("default")]] int RunOrvlabel(int argc, char** argv, int socket,
                                                          const std::function<void()>& makeWay);
