// The dialogs for opening and saving files. These are Qt's dialogs instead of the desktop's,
// because they can show the options of a plug-in's file type.
#pragma once

#include <QFileDialog>
#include <QFutureWatcher>
#include <map>

#include "host/services/file_filters.h"

class QGroupBox;
class QLabel;

namespace orv {

class IZelExportFilterPlugin;

class TFilterDialog : public QFileDialog {
 public:
  const TFileFilter& ChosenFilter() const;
  // Shows the folder `place`, or the folder of the file `place`. Does nothing when it is gone or
  // does not respond.
  void GoTo(const QString& place);

 protected:
  TFilterDialog(QWidget* parent, const QString& title, const TFileFilters& filters);

  // Chooses the file type with this extension, if there is one, and calls FilterChosen.
  void StartWith(const QString& extension);
  virtual void FilterChosen() = 0;

  // Adds an empty page to the options box below the file name.
  QWidget* NewOptionsPage();
  void ShowOptions(QWidget* page);

 private:
  std::vector<TFileFilter> FFilters;
  QGroupBox* FOptions;
};

// A dialog for opening several files. It shows a picture of the selected label.
class TzelOpenDlg : public TFilterDialog {
  Q_OBJECT

 public:
  TzelOpenDlg(QWidget* parent, const TFileFilters& filters, const QString& extension);

 private:
  void FilterChosen() override;
  void ShowPreview();

  QWidget* FPage = nullptr;
  QLabel* FPreview;
  // Reads the preview of the marked file.
  QFutureWatcher<QImage> FReading;
};

class TzelSaveDlg : public TFilterDialog {
  Q_OBJECT

 public:
  TzelSaveDlg(QWidget* parent, const TFileFilters& filters);

  // The export plug-in of the chosen file type; null for a label document.
  IZelExportFilterPlugin* ExportPlugin() const;

  // Appends the extension of the chosen file type to the name, if it is missing.
  void accept() override;
  void done(int result) override;

 private:
  void FilterChosen() override;

  // The page of each plug-in's options; null for a plug-in without options.
  std::map<IZelExportFilterPlugin*, QWidget*> FPages;
};

}  // namespace orv
