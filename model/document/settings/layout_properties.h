// The page, the label and the job settings of a document. Lengths are millimetres.
#pragma once

#include "drawing/geometry/rects.h"
#include "model/document/settings/document_settings.h"
#include "model/document/settings/layout_parts.h"
#include "model/document/settings/media.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelLayoutProperties : public TDocumentSettings {
 public:
  using TDocumentSettings::TDocumentSettings;

  // The size of the label.
  double Width() const { return FValues.Width; }
  void SetWidth(double value) { Set(FValues.Width, value); }
  double Height() const { return FValues.Height; }
  void SetHeight(double value) { Set(FValues.Height, value); }
  // The size of the page, which holds the label with its gaps. It does not follow the label's size.
  double PageWidth() const { return FValues.PageWidth; }
  void SetPageWidth(double value) { Set(FValues.PageWidth, value); }
  double PageHeight() const { return FValues.PageHeight; }
  void SetPageHeight(double value) { Set(FValues.PageHeight, value); }
  // The width of the labels in all columns.
  double GetGlobalWidth() const;
  double GetGlobalPageWidth() const { return FLayoutGrid.Columns() * PageWidth(); }
  // The label's rectangle at the origin. A landscape layout swaps its sides.
  TRectF OrientedLabel() const;
  double OffsetX() const { return FValues.OffsetX; }
  void SetOffsetX(double value) { Set(FValues.OffsetX, value); }
  double OffsetY() const { return FValues.OffsetY; }
  void SetOffsetY(double value) { Set(FValues.OffsetY, value); }
  double RoundedCorners() const { return FValues.RoundedCorners; }
  void SetRoundedCorners(double value) { Set(FValues.RoundedCorners, value); }
  TzelLayoutOrientation LayoutOrientation() const { return FValues.LayoutOrientation; }
  void SetLayoutOrientation(TzelLayoutOrientation value) { Set(FValues.LayoutOrientation, value); }
  TzelMediaType MediaType() const { return FValues.MediaType; }
  void SetMediaType(TzelMediaType value) { Set(FValues.MediaType, value); }

  TzelMargins& Margins() { return FMargins; }
  const TzelMargins& Margins() const { return FMargins; }
  TzelMedia& Media() { return FMedia; }
  const TzelMedia& Media() const { return FMedia; }
  TzelLayoutGrid& LayoutGrid() { return FLayoutGrid; }
  const TzelLayoutGrid& LayoutGrid() const { return FLayoutGrid; }
  void SetLayoutGrid(const TzelLayoutGrid& value);

  TzelMeasuringUnit MeasuringUnit() const { return FValues.MeasuringUnit; }
  void SetMeasuringUnit(TzelMeasuringUnit value) { Set(FValues.MeasuringUnit, value); }
  TzelLayoutCountry LayoutCountry() const { return FValues.LayoutCountry; }
  void SetLayoutCountry(TzelLayoutCountry value) { Set(FValues.LayoutCountry, value); }
  const QString& Description() const { return FValues.Description; }
  void SetDescription(const QString& value) { Set(FValues.Description, value); }
  const QString& DisplayName() const { return FValues.DisplayName; }
  void SetDisplayName(const QString& value) { Set(FValues.DisplayName, value); }
  // The name of the label in a printer's memory.
  const QString& StandaloneName() const { return FValues.StandaloneName; }
  void SetStandaloneName(const QString& value) { Set(FValues.StandaloneName, value); }
  TzelFileEncoding FileEncoding() const { return FFileEncoding; }
  void SetFileEncoding(TzelFileEncoding value) { Set(FFileEncoding, value); }
  bool ForceTextAsStandalone() const { return FForceTextAsStandalone; }
  void SetForceTextAsStandalone(bool value) { Set(FForceTextAsStandalone, value); }
  bool ShowLaserParameters() const { return FValues.ShowLaserParameters; }
  void SetShowLaserParameters(bool value) { Set(FValues.ShowLaserParameters, value); }
  bool DontShowPromptDialog() const { return FValues.DontShowPromptDialog; }
  void SetDontShowPromptDialog(bool value) { Set(FValues.DontShowPromptDialog, value); }

  // Whether the user is shown a message when the document is opened.
  bool ShowOpenMessage() const { return FValues.ShowOpenMessage; }
  void SetShowOpenMessage(bool value) { Set(FValues.ShowOpenMessage, value); }
  // The text of the message that is shown when the document is opened.
  const QString& OpenMessage() const { return FValues.OpenMessage; }
  void SetOpenMessage(const QString& value) { Set(FValues.OpenMessage, value); }
  // The duration for which the message is shown, in seconds.
  int MessageTimeout() const { return FValues.MessageTimeout; }
  void SetMessageTimeout(int value);
  // The folder, with its "/", of pictures that data names without a folder.
  const QString& DefaultPicturePath() const { return FValues.DefaultPicturePath; }
  void SetDefaultPicturePath(const QString& value);
  // The extension, such as ".jpg", of pictures that data names without an extension.
  const QString& DefaultPictureExt() const { return FValues.DefaultPictureExt; }
  void SetDefaultPictureExt(const QString& value);

  // SetGap and the setters below it report their change only inside a batch of the caller. Outside
  // a batch, SetGap also changes the page's height.
  double Gap() const { return FValues.Gap; }
  void SetGap(double value);
  // A file of printer code that is sent before the job.
  const QString& BeforeJob() const { return FBeforeJob; }
  void SetBeforeJob(const QString& value) { SetQuietly(FBeforeJob, value); }
  // A file of printer code that is sent after the job.
  const QString& AfterJob() const { return FAfterJob; }
  void SetAfterJob(const QString& value) { SetQuietly(FAfterJob, value); }
  bool AutoFontDownload() const { return FValues.AutoFontDownload; }
  void SetAutoFontDownload(bool value) { SetQuietly(FValues.AutoFontDownload, value); }
  // The name of the label in a database. The setter expects a file name and shortens it.
  const QString& DBStorageName() const { return FValues.DBStorageName; }
  void SetDBStorageName(const QString& value);

  // Copies all but the job files, the file encoding and ForceTextAsStandalone, and reports no
  // change. The event handler is copied too.
  void Assign(const TzelLayoutProperties& source);
  // Like Assign, but keeps its own event handler.
  void Assign2(const TzelLayoutProperties& source);
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;

  void DoChanged() override;
  // Reports a change. Must be called after changing an object that does not report its changes
  // itself.
  void TriggerPropertyChanged() { DoChanged(); }
  TzelObjectsDBEvent OnLayoutPropertiesChanged;

 private:
  friend class TzelLayoutGrid;
  static void Fields(auto& self, auto field);
  template <typename T>
  void SetQuietly(T& field, const T& value) {
    if (std::exchange(field, value) != value) Changed();
  }

  // The values that Assign copies.
  struct TValues {
    double Width = 100;
    double Height = 50;
    double PageWidth = 100;
    double PageHeight = 53;
    double Gap = 3;
    double OffsetX = 0;
    double OffsetY = 0;
    double RoundedCorners = 0;
    TzelLayoutOrientation LayoutOrientation = TzelLayoutOrientation::zelLayPortrait;
    TzelMediaType MediaType = TzelMediaType::zelmtGap;
    TzelMeasuringUnit MeasuringUnit = TzelMeasuringUnit::zelmuMM;
    TzelLayoutCountry LayoutCountry = TzelLayoutCountry::zellyCountryDefault;
    QString Description;
    QString DisplayName;
    QString StandaloneName;
    QString DBStorageName;
    QString OpenMessage;
    QString DefaultPicturePath;
    QString DefaultPictureExt = QStringLiteral(".jpg");
    int MessageTimeout = 0;
    bool ShowOpenMessage = false;
    bool ShowLaserParameters = false;
    bool DontShowPromptDialog = false;
    bool AutoFontDownload = true;
  } FValues;
  QString FBeforeJob;
  QString FAfterJob;
  TzelFileEncoding FFileEncoding = TzelFileEncoding::zelencdDefault;
  bool FForceTextAsStandalone = true;

  TzelMargins FMargins{this};
  TzelMedia FMedia;
  TzelLayoutGrid FLayoutGrid{this};
};

// The name of a file without its folder, its extension and its blanks, cut to a length.
ZELOBJECTSDB_EXPORT QString CompactFileName(const QString& fileName, int maxLength);

}  // namespace orv
