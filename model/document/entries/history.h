// Who saved a document, when and with which version. A record is a list of lines "key=value". The
// first record is filled at the next save; in a loaded document, the second is that of its last
// save.
#pragma once

#include <QDateTime>
#include <QStringList>

#include "model/base/model_item.h"
#include "model/document/parts/document.h"
#include "model/document/roots/document_object.h"

namespace orv {

class TSingleFileSystem;

// The program that has written a file. The default version is later than all versions whose files
// need corrections.
struct TzelHostIdentity {
  int HostLevel = 0;
  int HostVerMaj = 1;
  int HostVerMin = 1;
  int HostVerRelease = 0;
  int HostVerBuild = 0;
  QString HostVersion = QStringLiteral("1.1.0.0");
  QString HostOEM;

  // The corrections that files of this version need.
  ZELOBJECTSDB_EXPORT TzelCorrections NeededCorrections() const;
  // Reads the version from the attributes of an entry's root element. Missing attributes count as
  // 0.
  static TzelHostIdentity FromRoot(pugi::xml_node root);
};

class ZELOBJECTSDB_EXPORT TzelHistory : public TzelBaseOwner<IzelDocument> {
 public:
  using TzelBaseOwner::TzelBaseOwner;

  // The running program, which sets this once.
  TzelHostIdentity Host;

  int Count() const { return static_cast<int>(FRecords.size()); }
  // Throws EzelOutOfRange.
  const QStringList& GetItems(int index) const;
  void Clear();
  // The index of the current record, -1 for none.
  int CurrentIndex() const { return FCurrentIdx; }
  void SetCurrentIdx(int value) { FCurrentIdx = value >= 0 && value < Count() ? value : -1; }
  // Inserts an empty record at the beginning and makes it the current one.
  void CreateCurrent();
  void DuplicateFromPrevious();
  // The time when the document was created. It is invalid until it was read from a file.
  const QDateTime& Created() const { return FCreated; }

  // The program that wrote the current record, or the running program if there is no current
  // record.
  TzelHostIdentity GetHost() const;
  QString GetHostVersion() const { return GetHost().HostVersion; }
  // The getters from here on give values of the current record as users see them. Without a record
  // they are empty, except GetHaveDB with "No" and GetNbOfObjects with "0".
  QString GetComment() const { return Value("Comment"); }
  QString GetComputerName() const { return Value("ComputerName"); }
  QString GetCurrentDevice() const { return Value("CurrentDevice"); }
  QString GetUser() const { return Value("User"); }
  QString GetModified() const;
  QString GetCreated() const;
  QString GetLabelSize() const;
  QString GetHaveDB() const;
  QString GetNbOfObjects() const;

  // Reads the record of the last save and makes it the current one.
  void DoLoadFromXMLNode(pugi::xml_node node);
  // Reads the record of the last save, and puts a new record in front of it as the current one.
  void LoadFromXML(pugi::xml_node node) override;
  // Fills the first record: who and when, the lines that describe the label, and the host.
  void ProceedBeforeSave(const QStringList& labelLines);
  void SaveToXML(pugi::xml_node node) const override;
  // Writes the attributes that the root element of every entry has.
  void FillDocumentAttribInfos(pugi::xml_node node) const;

 private:
  QString Value(const char* key) const;
  QString Shown(const QDateTime& time) const;

  QList<QStringList> FRecords;
  int FCurrentIdx = -1;
  QDateTime FCreated;
};

// Reads the history of a label's file, to show it without loading the document. The returned root
// element lives in `document`, and is null when the entry is missing or damaged.
ZELOBJECTSDB_EXPORT pugi::xml_node GetPreviewInfos(TSingleFileSystem& container,
                                                   pugi::xml_document& document);

}  // namespace orv
