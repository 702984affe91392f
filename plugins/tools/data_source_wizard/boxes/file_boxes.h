// Dialog boxes for connections whose connection string is built from a file name and a few options.
#pragma once

#include "plugins/tools/data_source_wizard/boxes/connection_box.h"
#include "plugins/tools/data_source_wizard/drafts/file_links.h"

namespace orv::dbwizard {

class TFileConnectionBox : public TzelCustomConnectionBox {
 protected:
  using TzelCustomConnectionBox::TzelCustomConnectionBox;

  virtual QString CreateConnectionString(const QStringList& providers) const = 0;
  // A stored connection string stays unchanged until the user changes a control.
  void Commit() override;
  void AddFileEdit(const char* caption, const char* filter, QString& fileName);

  bool FIsEdited = false;
};

class TzelXLSConnectionBox : public TFileConnectionBox {
 public:
  TzelXLSConnectionBox(const TConnectionDraft& draft, const TBoxContext& context);

 private:
  QString CreateConnectionString(const QStringList& providers) const override {
    return FLink.CreateConnectionString(providers);
  }

  TExcelLink FLink;
};

class TzelAccessConnectionBox : public TFileConnectionBox {
 public:
  TzelAccessConnectionBox(const TConnectionDraft& draft, const TBoxContext& context);

 private:
  QString CreateConnectionString(const QStringList& providers) const override {
    return FLink.CreateConnectionString(providers);
  }

  TAccessLink FLink;
};

}  // namespace orv::dbwizard
