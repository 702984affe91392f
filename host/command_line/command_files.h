// The files from the command line. One file is processed for each message WM_HOSTNEXTCOMMANDFILE,
// so that each is finished before the next one begins.
#pragma once

#include <QStringList>

namespace orv {

class IZelHostAppInterface;
class TDocumentCommands;
class TFileFilters;
class TzelDocument;

enum class TCmdLineFlag : uint8_t { zelclfNone, zelclfOpen, zelclfPrint, zelclfFile, zelclfNew };

class TCommandFiles {
 public:
  TCommandFiles(IZelHostAppInterface& host, TDocumentCommands& commands,
                const TFileFilters& importFilters, std::function<void()> print);

  // Queues the files in the arguments of this program, or of a second instance. The last option in
  // the arguments determines what to do with all of them.
  void CheckCommandLine(const QStringList& arguments);
  // Opens, imports or prints the next file in the queue. Throws for a file that no plug-in can
  // import; the files behind it are still handled.
  void HandleNextFile();
  qsizetype WaitingCount() const { return FCommandFileList.size(); }
  // Returns whether the program closes automatically because a file was missing or unreadable. The
  // exit code then informs the script that started the program.
  bool EndsInFailure() const { return FEndsInFailure; }

 private:
  struct TCommandFile {
    QString Name;
    TCmdLineFlag Flag = TCmdLineFlag::zelclfNone;
  };

  void PostNext();
  void CloseWhenAsked();
  void TellMissing(const QString& fileName);
  // The open document that was made from the file, if any.
  TzelDocument* FindOpen(const TCommandFile& file) const;
  // Opens or imports the file; null when it has not become a new document.
  TzelDocument* Load(const TCommandFile& file);
  TzelDocument* Import(const QString& fileName);

  IZelHostAppInterface& FHost;
  TDocumentCommands& FCommands;
  const TFileFilters& FImportFilters;
  std::function<void()> FPrint;
  QList<TCommandFile> FCommandFileList;
  bool FAutoClose = false;
  bool FHasFailed = false;
  bool FEndsInFailure = false;
};

}  // namespace orv
