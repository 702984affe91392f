// Runs the real orvlabel with its plug-ins, or another of our programs, in a separate process, and
// operates it with mouse and keyboard. The program uses the root folder and the CUPS server of this
// process.
#pragma once

#include <QDeadlineTimer>
#include <QLocalServer>
#include <QLocalSocket>
#include <QProcess>
#include <functional>

#include "base/testing/temporary_root.h"
#include "testing/remote/protocol.h"

namespace orv::testing {

// Thrown when the program has ended normally, with the exit code 0.
class ProgramHasEnded : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// Each function waits until the control that it needs is on the screen. If it does not appear, or
// the program does not answer, the function throws std::runtime_error with the visible captions and
// the program's output.
class RunningProgram {
 public:
  explicit RunningProgram(const QStringList& arguments = {}, const QString& name = "orvlabel");
  // Kills the program if it is still running.
  ~RunningProgram();

  void Press(const QString& keys) { Ask(Request::Press, keys); }
  void Type(const QString& text) { Ask(Request::Type, text); }
  // Clicks on a button, a tab, a menu item, a row of a list, or the field with this label.
  void Click(const QString& caption) { Ask(Request::Click, caption); }
  // Replaces the text of the field with this label.
  void Fill(const QString& caption, const QString& text);

  // Returns whether a usable window has a title that begins like this.
  bool Shows(const QString& title);
  void WaitForWindow(const QString& title);
  void WaitUntil(const std::string& what, const std::function<bool()>& holds);
  QStringList Ask(Request request, const QString& argument = {});

  // Closes the main window without saving any label, and waits until the program has ended.
  void Quit();

  // Returns the program's output on the terminal.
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
