// Receives the command lines of further instances of the program.
#pragma once

#include <QLocalServer>
#include <functional>

namespace orv {

class TForwardedArguments {
 public:
  // Takes ownership of the socket from TSingleInstance::Listen. The files in the arguments have
  // absolute paths.
  TForwardedArguments(int socket, std::function<void(const QStringList& arguments)> onCommandLine);

  // Closes the server. After that, a new instance waits until this one has ended, and replaces it.
  void Stop() { FServer.close(); }

 private:
  QLocalServer FServer;
};

}  // namespace orv
