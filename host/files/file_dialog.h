// The Open and the Save dialog. They are Qt's own and not the desktop's, because only these can
// show the options of a plug-in's file type.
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
  // To a folder, or to that of a file. Stays where it is when that is gone or does not answer.
  void GoTo(const QString& place);

 protected:
  TFilterDialog(QWidget* parent, const QString& title, const TFileFilters& filters);

  // Chooses the file type with this extension, if there is one, and calls FilterChosen.
  void StartWith(const QString& extension);
  virtual void FilterChosen() = 0;

  // An empty page in the box below the file name, and which of them is shown; null hides the box.
  QWidget* NewOptionsPage();
  void ShowOptions(QWidget* page);

 private:
  std::vector<TFileFilter> FFilters;
  QGroupBox* FOptions;
};

// Takes several files, and shows the picture of the label that is marked.
class TzelOpenDlg : public TFilterDialog {
  Q_OBJECT

 public:
  TzelOpenDlg(QWidget* parent, const TFileFilters& filters, const QString& extension);

 private:
  void FilterChosen() override;
  void ShowPreview();

  QWidget* FPage = nullptr;
  QLabel* FPreview;
  // Of the file that is marked.
  QFutureWatcher<QImage> FReading;
};

class TzelSaveDlg : public TFilterDialog {
  Q_OBJECT

 public:
  TzelSaveDlg(QWidget* parent, const TFileFilters& filters);

  // That of the chosen file type; null for a label document.
  IZelExportFilterPlugin* ExportPlugin() const;

  // Gives the name the extension of the chosen file type, unless it has that.
  void accept() override;
  void done(int result) override;

 private:
  void FilterChosen() override;

  // Null for a plug-in without options.
  std::map<IZelExportFilterPlugin*, QWidget*> FPages;
};

}  // namespace orv
