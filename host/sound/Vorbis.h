#pragma once

// The decoder that the system's package brings.
#define STB_VORBIS_HEADER_ONLY
#define STB_VORBIS_NO_STDIO
#define STB_VORBIS_NO_PUSHDATA_API
#if __has_include(<stb/stb_vorbis.h>)
#include <stb/stb_vorbis.h>
#else
#include <stb/stb_vorbis.c>
#endif
