// The files that command lines ask for. They are handled one for each WM_HOSTNEXTCOMMANDFILE, so
// that each is done with before the next.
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

  // Queues the files of this program's arguments, or of a second instance's. The last option among
  // the arguments tells what to do with all their files.
  void CheckCommandLine(const QStringList& arguments);
  // Opens, imports or prints the next file in the queue. Throws for a file that no plug-in can
  // import; the files behind it are still handled.
  void HandleNextFile();
  qsizetype WaitingCount() const { return FCommandFileList.size(); }
  // Whether the program closes by itself after a file that was missing or unreadable. The exit code
  // then tells this to the script that started the program.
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
