// Saves a document's entries and its file.
#include <QBuffer>
#include <QFileInfo>

#include "base/safe_file.h"
#include "base/text.h"
#include "common/files/host_path.h"
#include "common/text/translate.h"
#include "common/threads/waiter.h"
#include "container/engine/label/label_file.h"
#include "model/base/errors.h"
#include "model/base/stored_fields.h"
#include "model/devices/list/devices.h"
#include "model/document/datasources/connections.h"
#include "model/document/entries/layout_xml.h"
#include "model/document/entries/preview.h"
#include "model/document/objects_db.h"
#include "model/document/prompts/compound_prompts.h"
#include "model/document/verifier/verifier.h"
#include "model/document/widgets/counter.h"

namespace orv {

using namespace Qt::StringLiterals;
using enum TzelSaveLoadStep;

namespace {

constexpr char kDeclaration[] = R"(<?xml version="1.0" encoding="UTF-8"?>)";

std::string ToPng(const QImage& picture) {
  QBuffer file;
  picture.save(&file, "PNG");
  return file.data().toStdString();
}

QString RealText(double value) {
  return QString::fromStdString(base::FormatReal(value));
}

}  // namespace

std::string TzelObjectsDB::SaveEntry(TzelSaveLoadStep step, const TRootWriter& write) {
  const base::ScopeGuard done([this, wasSaving = FDBState.Contains(DBState::odbInSave)] {
    FDBState.Set(DBState::odbInSave, wasSaving);
  });
  FDBState.Include(DBState::odbInSave);
  pugi::xml_document document;
  const pugi::xml_node root = document.append_child(RootNameOf(step));
  FHistory.FillDocumentAttribInfos(root);
  xml::TTreePrinter printer(root, kDeclaration);
  try {
    write(root, printer);
  } catch (...) {
    if (step != zelslsHistory) Fire(OnBeforeSave, root, step);
    throw;
  }
  Fire(OnBeforeSave, root, step);
  std::string text = printer.Finish();
  Fire(OnAfterSave, root, step);
  return text;
}

std::string TzelObjectsDB::SaveLayout() {
  return SaveEntry(zelslsObjects, [this](pugi::xml_node root, xml::TTreePrinter& printer) {
    // Event handlers get the whole tree, so it is not printed object by object.
    SaveLayers(FLayers, root, OnBeforeSave || OnAfterSave ? nullptr : &printer);
    if (FBCVerifier && FBCVerifier->LinkedShape())
      FBCVerifier->SaveToXML(root.append_child("BCVerif"));
  });
}

QStringList TzelObjectsDB::DescribeForHistory() {
  QStringList lines;
  if (const TzelCustomDevice* const device = FDevices->GetCurrentDevice())
    lines += u"CurrentDevice="_s + device->DeviceName();
  lines += u"HaveDB=%1"_s.arg(int{GetHasDBConnection()});
  lines += u"NbOfObjects=%1"_s.arg(GetObjectDBCount());
  lines += u"LabelWidth="_s + RealText(FLayoutProperties.Width());
  lines += u"LabelHeight="_s + RealText(FLayoutProperties.Height());
  lines += u"LabelUnit=%1"_s.arg(static_cast<int>(FLayoutProperties.MeasuringUnit()));
  return lines;
}

void TzelObjectsDB::SaveEntries(TLabelEntries& entries, TPurpose purpose) {
  // An event handler may try to save again while the document is half written.
  if (FDBState.Contains(DBState::odbInSave))
    throw EzelException(Tr("The document is already being saved"));
  const auto save = [this](auto& entry, TzelSaveLoadStep step, const TRootAccess& write) {
    if (entry) entry = SaveEntry(step, [&](pugi::xml_node root, auto&) { write(root); });
  };
  save(entries.Devices, zelslsDevices, [&](pugi::xml_node root) {
    purpose == TPurpose::File ? FDevices->SaveToDocument(root) : FDevices->SaveToXML(root);
  });
  save(entries.UserSettings, zelslsUserSettings, [this](pugi::xml_node root) {
    xml::TWriter{root}.Part("o", "TzelUserSettings", FUserSettings);
  });
  save(entries.LayoutProperties, zelslsLayoutProps, [this](pugi::xml_node root) {
    xml::TWriter{root}.Part("o", "TzelLayoutProperties", FLayoutProperties);
  });
  save(entries.DBConnections, zelslsDBConnections,
       [this](pugi::xml_node root) { FDBConnections->SaveToXML(root); });
  save(entries.CompoundPrompts, zelslsCompoundPrompts,
       [this](pugi::xml_node root) { FCompoundPrompts->SaveToXML(root); });
  if (entries.PreviewInfos)
    entries.PreviewInfos = base::EncodeBytes(FLayoutProperties.Description().toStdU16String());
  if (entries.PreviewImage)
    entries.PreviewImage = ToPng(RenderPreview(FLayers, FLayoutProperties, FUserSettings));
  // The history is filled before the layout, whose root then carries the version of this save.
  save(entries.History, zelslsHistory, [this](pugi::xml_node root) {
    FHistory.ProceedBeforeSave(DescribeForHistory());
    FHistory.SaveToXML(root);
  });
  if (entries.DBObjects) entries.DBObjects = SaveLayout();
}

void TzelObjectsDB::DoSave(TLabelEntries& entries) {
  SaveEntries(entries, TPurpose::File);
}

TLabelEntries TzelObjectsDB::NeededEntries() const {
  TLabelEntries entries;
  entries.DBObjects = entries.LayoutProperties = entries.UserSettings = entries.Devices = "";
  if (GetHasDBConnection()) entries.DBConnections = "";
  if (FCompoundPrompts->Count() > 0) entries.CompoundPrompts = "";
  return entries;
}

void TzelObjectsDB::Save(bool doBackupFile) {
  TLabelEntries entries = NeededEntries();
  entries.History = entries.PreviewInfos = "";
  if (SavePreviewImage) entries.PreviewImage = "";
  {
    const TDocumentLock lock(*this);
    DoSave(entries);
  }

  const bool lacksExtension = !FFileName.isEmpty() && QFileInfo(FFileName).suffix().isEmpty();
  const auto file = std::make_shared<TzelSFS>();
  file->SetFilename(HostPath(lacksExtension ? FFileName + u".zel"_s : FFileName));
  static_cast<TLabelEntries&>(*file) = std::move(entries);
  const bool makesBackup = doBackupFile && std::exchange(FFirstSave, false);
  // The worker thread's error is kept for this thread, on which the handler may show it.
  const auto backupError = std::make_shared<std::string>();
  file->OnBackupError = [=](const std::string& message) { *backupError = message; };
  const bool isSaved =
      AwaitWorker(kWritingFile, [=] { return file->SaveLayout(makesBackup); }).get();
  if (!backupError->empty() && zelSFS->OnBackupError) zelSFS->OnBackupError(*backupError);
  if (!isSaved) throw EzelException(QString::fromStdString(file->GetErrorMessage()));
  for (TzelCounter* const counter : WidgetList().GetCounterList()) counter->ValueWasSaved();
  FIsModified = false;
  FIsReadOnly = false;
}

void TzelObjectsDB::SaveToXML(const QString& fileName) {
  base::WriteFileSafely(HostPath(fileName), SaveLayout());
}

void TzelObjectsDB::Assign(TzelObjectsDB& source, bool emptyLayout) {
  TLabelEntries entries = source.NeededEntries();
  if (emptyLayout) entries.DBObjects.reset();
  source.SaveEntries(entries, TPurpose::Copy);

  FFileName = source.FFileName;
  DesignSurfaceClassName = source.DesignSurfaceClassName;
  FIsReadOnly = source.FIsReadOnly;
  SetFormatSettings(source.FFormatSettings);
  FCorrections = {};
  LoadEntries(entries);
  for (int i = 0; i < FDBConnections->Count(); ++i)
    FDBConnections->GetItem(i).GetADOConnection().TakeRefusal(
        source.FDBConnections->GetItem(i).GetADOConnection());
}

}  // namespace orv
