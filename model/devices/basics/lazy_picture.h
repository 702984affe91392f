// A picture that is loaded on first use.
#pragma once

#include <memory>

#include "drawing/pictures/picture.h"

namespace orv {

class TLazyPicture {
 public:
  // Returns the picture. The first call has `load` fill it. Null when `load` left it empty.
  const TPicture* Get(auto load) const {
    if (!FPicture) {
      auto picture = std::make_shared<TPicture>();
      load(*picture);
      FPicture = std::move(picture);
    }
    return FPicture->IsEmpty() ? nullptr : FPicture.get();
  }

 private:
  mutable std::shared_ptr<const TPicture> FPicture;
};

}  // namespace orv
