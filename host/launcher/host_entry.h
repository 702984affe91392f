// The functions of the host's library, which the launcher calls unless another instance runs.
#pragma once

#include <exception>
#include <functional>

// Runs the program and returns its exit code. Takes ownership of the socket from
// TSingleInstance::Listen. Calls `makeWay` when another instance may start.
extern "C" [[gnu::visibility("default")]] int RunOrvlabel(int argc, char** argv, int socket,
                                                          const std::function<void()>& makeWay);

// Displays an exception of TSingleInstance in a window, because the output of a program that was
// started from the desktop is not visible.
extern "C" [[gnu::visibility("default")]] void ShowStartError(int argc, char** argv,
                                                              const std::exception& error);
