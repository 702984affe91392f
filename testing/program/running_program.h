// The real orvlabel, with the plug-ins that it finds by itself, or another of our programs. It runs
// in a process of its own and is used through mouse and keyboard. It gets this process's root
// folder and CUPS server.
#pragma once

#include <QDeadlineTimer>
#include <QLocalServer>
#include <QLocalSocket>
#include <QProcess>
#include <functional>

#include "base/testing/temporary_root.h"
#include "testing/remote/protocol.h"

namespace orv::testing {

// Thrown when the program has ended in good order, with the exit code 0.
class ProgramHasEnded : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// Each function waits until what it needs is on the screen. When that never comes, or the program
// does not answer, it throws std::runtime_error with what the program shows and has printed.
class RunningProgram {
 public:
  explicit RunningProgram(const QStringList& arguments = {}, const QString& name = "orvlabel");
  // Kills a program that has not ended.
  ~RunningProgram();

  void Press(const QString& keys) { Ask(Request::Press, keys); }
  void Type(const QString& text) { Ask(Request::Type, text); }
  // Clicks on a button, a tab, a menu item, a row of a list, or the field that has this label.
  void Click(const QString& caption) { Ask(Request::Click, caption); }
  // Replaces the text of the field that has this label.
  void Fill(const QString& caption, const QString& text);

  // Whether a window that takes input has a title that begins like this.
  bool Shows(const QString& title);
  void WaitForWindow(const QString& title);
  void WaitUntil(const std::string& what, const std::function<bool()>& holds);
  QStringList Ask(Request request, const QString& argument = {});

  // Closes the main window without saving any label, and waits for the end.
  void Quit();

  // What the program has printed to its terminal.
  std::string Output() const;
  qint64 ProcessId() const { return FProcess.processId(); }

 private:
  Message<Reply> Exchange(const Message<Request>& request);
  // Throws unless the program ends with the exit code 0.
  void WaitForEnd();
  [[noreturn]] void Fail(const std::string& what);

  base::testing::TemporaryFolder FHome;
  QLocalServer FServer;
  QLocalSocket* FSocket = nullptr;
  QProcess FProcess;
};

}  // namespace orv::testing
