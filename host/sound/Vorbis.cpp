// The one place where the decoder itself is compiled.
#define STB_VORBIS_NO_STDIO
#define STB_VORBIS_NO_PUSHDATA_API
#pragma GCC diagnostic ignored "-Wall"
#pragma GCC diagnostic ignored "-Wextra"
#if __has_include(<stb/stb_vorbis.h>)
#include <stb/stb_vorbis.h>
#else
#include <stb/stb_vorbis.c>
#endif
