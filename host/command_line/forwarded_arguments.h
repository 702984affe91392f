// Receives the command lines that later instances of the program hand over.
#pragma once

#include <QLocalServer>
#include <functional>

namespace orv {

class TForwardedArguments {
 public:
  // Takes over the socket from TSingleInstance::Listen. The files in the arguments have absolute
  // paths.
  TForwardedArguments(int socket, std::function<void(const QStringList& arguments)> onCommandLine);

  // Closes the server: a later instance then waits for this one to end, and takes its place.
  void Stop() { FServer.close(); }

 private:
  QLocalServer FServer;
};

}  // namespace orv
