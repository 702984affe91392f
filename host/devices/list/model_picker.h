// The models of the devices catalogue by their series, with a picture of the chosen one.
#pragma once

#include <QWidget>
#include <optional>

#include "model/devices/basics/device_types.h"

class QComboBox;
class QLabel;
class QTreeWidget;

namespace orv {

class TPictureView;
class TzelAppUserSettings;

class TModelPicker : public QWidget {
  Q_OBJECT

 public:
  struct TModel {
    QString Name;
    TzelDeviceType DeviceType;
    int ModelID;
  };

  // `install` is offered as a button, in the context menu and by a double click. Throws when the
  // catalogue cannot be read.
  TModelPicker(const QString& connection, const TzelAppUserSettings& settings, QAction& install);

  std::optional<TModel> SelectedModel() const;

 signals:
  void SelectionChanged();

 private:
  void ListModels();
  void ShowSelectedModel();

  QString FConnection;
  const TzelAppUserSettings& FSettings;
  QComboBox* FDeviceTypes;
  QTreeWidget* FModels;
  TPictureView* FPicture;
  QLabel* FModelName;
  QLabel* FDeviceType;
};

}  // namespace orv
