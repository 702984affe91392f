// The functions of the host's library, which the launcher calls unless another instance runs.
#pragma once

#include <exception>
#include <functional>

// Runs the program to its end and gives its exit code. It takes over `socket`, the one from
// TSingleInstance::Listen, and calls `makeWay` when another instance may start.
extern "C" [[gnu::visibility("default")]] int RunOrvlabel(int argc, char** argv, int socket,
                                                          const std::function<void()>& makeWay);

// Shows what TSingleInstance has thrown, in a window: somebody who starts the program from a
// desktop does not see its output.
extern "C" [[gnu::visibility("default")]] void ShowStartError(int argc, char** argv,
                                                              const std::exception& error);
